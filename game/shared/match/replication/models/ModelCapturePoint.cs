/*
 * Holds who owns a capture point, who is capturing it, how far they are and which characters stand
 * on it. Each value is wrapped in a replicated field, and one list of fields serves both full and
 * delta forms. The set of characters has its own field type, which shares the set with the model
 * and sends only the differences in a delta.
 */
using Game.Utilities;

namespace Game.Match;

public enum StateCapturePoint
{
    Captured = 0,
    CaptureInProcess = 1,
    Paused = 2,
}

/// <summary>A place that the teams fight for.</summary>
public sealed class ModelCapturePoint : ReplicatedModel
{
    public ModelCapturePoint()
        : base(new SerializerByteMask())
    {
        State = new(this);
        Points = new(this);
        TeamOwner = new(this);
        TeamCaptured = new(this);
        // EntitiesOnPoint already exists here, because property initialisers run before the
        // constructor body. The field keeps that same set, so reads show up in the model directly.
        Fields = DeltaFields = [
            ReplicatedField.Of(State),
            ReplicatedField.Of(Points),
            ReplicatedField.Of(TeamOwner),
            ReplicatedField.Of(TeamCaptured),
            new ReplicatedIDs(EntitiesOnPoint),
        ];
    }

    public NotifierProperty<StateCapturePoint> State { get; }

    /// <summary>Progress of the capture, up to 255.</summary>
    public NotifierProperty<byte> Points { get; }

    public NotifierProperty<TeamNumber> TeamOwner { get; }

    /// <summary>The team that is capturing it.</summary>
    public NotifierProperty<TeamNumber> TeamCaptured { get; }

    /// <summary>The living characters on the point. Changes raise no event.</summary>
    public HashSet<ID> EntitiesOnPoint { get; } = [];

    /// <summary>
    /// The cast to float prevents integer division: 51 points give 0.2 and 255 give 1.
    /// </summary>
    public float GetProgress() => Points.Value / (float)byte.MaxValue;

    public override string ToString() => $"{base.ToString()}s:{State.Value}, o:{TeamOwner.Value}, p:{Points.Value}";

    /// <summary>A replicated set of ids, whose delta lists only additions and removals.</summary>
    sealed class ReplicatedIDs(HashSet<ID> ids) : ReplicatedField
    {
        readonly HashSet<ID> _ids = ids;

        public override void Write(SNetworkWriter writer)
        {
            writer.Write((byte)_ids.Count);
            foreach (var id in _ids)
                writer.Write(id);
        }

        public override void Read(SNetworkReader reader)
        {
            _ids.Clear();
            for (var left = reader.ReadByte(); left > 0; left--)
                _ids.Add(reader.ReadID());
        }

        /// <summary>
        /// Refills its own set instead of taking over the source's, so the two models stay
        /// independent and EntitiesOnPoint remains valid.
        /// </summary>
        public override void Copy(ReplicatedField source)
        {
            _ids.Clear();
            foreach (var id in ((ReplicatedIDs)source)._ids)
                _ids.Add(id);
        }

        /// <summary>
        /// Only membership matters here, so the number of differences is discarded.
        /// </summary>
        public override bool DiffersFrom(ReplicatedField older) => !Utils.EqualIdHashSet(_ids, ((ReplicatedIDs)older)._ids, out _);

        public override void WriteDelta(ReplicatedField older, SNetworkWriter writer)
        {
            var before = ((ReplicatedIDs)older)._ids;
            // The count covers additions and removals together, because the reader expects that
            // many pairs of operation and id. From {1, 2} to {2, 3} it is 2: create 3, then remove
            // 1.
            Utils.EqualIdHashSet(_ids, before, out var count);
            writer.Write((byte)count);
            WriteMissing(_ids, before, Constants.DeltaCompression.Create, writer);
            WriteMissing(before, _ids, Constants.DeltaCompression.Remove, writer);
        }

        /// <summary>
        /// Changes the present contents without clearing them, so the set must already hold the
        /// baseline that the delta was written against. Adding a present id or removing an absent
        /// one has no effect.
        /// </summary>
        public override void ReadDelta(SNetworkReader reader)
        {
            for (var left = reader.ReadByte(); left > 0; left--)
            {
                // Both parts are read before the operation is checked, so an unknown operation is
                // skipped and the next pair still starts at the right byte.
                var operation = reader.ReadByte();
                var id = reader.ReadID();
                if (operation == Constants.DeltaCompression.Create)
                    _ids.Add(id);
                else if (operation == Constants.DeltaCompression.Remove)
                    _ids.Remove(id);
            }
        }

        /// <summary>
        /// Writes the ids that the first set has and the second lacks. Called with current and
        /// baseline it yields additions; with the sets swapped, removals.
        /// </summary>
        static void WriteMissing(HashSet<ID> from, HashSet<ID> inThese, byte operation, SNetworkWriter writer)
        {
            foreach (var id in from)
            {
                if (inThese.Contains(id))
                    continue;
                writer.Write(operation);
                writer.Write(id);
            }
        }
    }
}
