/*
 * Keeps the models of one kind by ID and carries them between server and clients, either as a full
 * snapshot or as a delta against an older manager of the same kind. Serialize pairs with
 * Deserialize and DeltaSerialize with DeltaDeserialize, so each pair must write and read the same
 * fields in the same order. Copy brings this manager to the state of another one without a stream.
 * All additions pass through Add and all removals through RemoveModel, which keep Models and
 * BaseModels in step.
 */
using static Game.Core.Constants;

namespace Game.Match;

/// <summary>Holds all replicated models of one kind. On the server the simulation changes them; on a client only snapshots do.</summary>
public abstract class AbstractManagerNetworkModels<T>(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : IManagerNetworkModels,
        IManagerNetworkModelEntities
    where T : ModelNetworkBase
{
    /// <summary>Models are counted in one byte.</summary>
    const int MaxModels = byte.MaxValue;

    /// <summary>
    /// This set and the list below are scratch space, cleared at each use, so that reading a
    /// snapshot needs no new collections.
    /// </summary>
    readonly HashSet<ID> _allModels = [];
    readonly List<ID> _removedModels = [];

    /// <summary>Removed models by definition, kept for reuse if that is enabled.</summary>
    Dictionary<string, Stack<T>>? _spareModels;

    public NotifierDictionary<ID, ModelNetworkBase> BaseModels { get; } = [];

    /// <summary>The same models, typed. This dictionary's listeners are notified first.</summary>
    public NotifierDictionary<ID, T> Models { get; } = [];

    public abstract byte ManagerID { get; }

    public T CreateModel(string definitionID, ID id)
    {
        if (Models.Count == MaxModels)
            throw new InvalidOperationException(
                $"{GetType().Name} holds {MaxModels} models, which is all that a snapshot can count. '{definitionID}' is not created."
            );
        var model = GetModel(definitionID, id);
        Add(model);
        return model;
    }

    ModelNetworkBase IManagerNetworkModelEntities.CreateModel(string definitionID, ID id) => CreateModel(definitionID, id);

    /// <summary>
    /// With reuse enabled, the model is stored under its definition before it leaves the
    /// dictionaries, as it could not be looked up afterwards. An unknown ID stores nothing.
    /// </summary>
    public bool RemoveModel(ID id)
    {
        if (_spareModels is not null && Models.TryGetValue(id, out var model))
        {
            if (!_spareModels.TryGetValue(model.DefinitionID, out var spare))
                _spareModels.Add(model.DefinitionID, spare = []);
            spare.Push(model);
        }
        // Listeners of Models may throw. BaseModels is updated even then, or the two dictionaries
        // would hold different models.
        try
        {
            return Models.Remove(id);
        }
        finally
        {
            BaseModels.Remove(id);
        }
    }

    /// <summary>
    /// Removed models are kept from this call on. Calling it again drops the spares collected so
    /// far.
    /// </summary>
    public void ReuseModels() => _spareModels = [];

    /// <summary>
    /// Writes the count, then ID, short definition ID and values for each model.
    /// </summary>
    public void Serialize(SNetworkWriter writer)
    {
        writer.Write((byte)Models.Count);
        foreach (var (id, model) in Models)
        {
            writer.Write(id);
            writer.Write(definitionIdPacker.GetShortID(model.DefinitionID));
            model.Serialize(writer);
        }
    }

    public void Deserialize(SNetworkReader reader)
    {
        _allModels.Clear();
        for (var left = reader.ReadByte(); left > 0; left--)
        {
            var id = reader.ReadID();
            // The definition is read for known models too, although only new ones need it, because
            // the reader has to move past it.
            var definitionID = definitionIdPacker.GetLongID(reader.ReadUInt16());
            _allModels.Add(id);
            if (Models.TryGetValue(id, out var known))
            {
                known.Deserialize(reader);
                continue;
            }
            // The model is filled before it is added, so that listeners see its values.
            var model = GetModel(definitionID, id);
            model.Deserialize(reader);
            Add(model);
        }
        // By now Models holds every ID of the snapshot, so a higher count means that some models
        // are missing from it, and an equal count means that there is nothing to remove.
        if (Models.Count > _allModels.Count)
            RemoveAllBut(_allModels);
    }

    /// <summary>
    /// Has to be asked before DeltaSerialize, whose record count is a single byte: 260 records
    /// would be written as 4.
    /// </summary>
    public bool CanDeltaSerialize(IManagerNetworkModels from)
    {
        // The plain sum is an upper bound and spares the counting when it fits. With 200 current
        // and 100 older models it does not: if 40 of the older are gone, 240 records fit, but if
        // 60 are gone, 260 do not.
        var older = ((AbstractManagerNetworkModels<T>)from).Models;
        // A delta has one record for each current model and each removed one.
        return Models.Count + older.Count <= MaxModels || Models.Count + older.Keys.Count(id => !Models.ContainsKey(id)) <= MaxModels;
    }

    /// <summary>
    /// Writes a record for each current model, changed or not, and then one for each removed model.
    /// From models 1, 2, 3 to 2, 3, 4 this gives two changes, one creation and one removal, so the
    /// count is 4.
    /// </summary>
    public void DeltaSerialize(IManagerNetworkModels from, SNetworkWriter writer)
    {
        var older = ((AbstractManagerNetworkModels<T>)from).Models;
        // The number of records is known only at the end, so a zero holds its place until then.
        var countAt = writer.Position;
        var kept = 0;
        var records = 0;
        writer.Write((byte)0);
        foreach (var (id, model) in Models)
        {
            writer.Write(id);
            if (older.TryGetValue(id, out var previous))
            {
                kept++;
                writer.Write(DeltaCompression.Change);
            }
            else
            {
                writer.Write(DeltaCompression.Create);
                writer.Write(definitionIdPacker.GetShortID(model.DefinitionID));
            }
            model.SerializeDelta(previous, writer);
            records++;
        }
        // If every older model was met again, none was removed and the second pass is skipped.
        if (kept < older.Count)
            foreach (var (id, _) in older)
            {
                if (Models.ContainsKey(id))
                    continue;
                records++;
                writer.Write(id);
                writer.Write(DeltaCompression.Remove);
            }
        writer.Buffer[countAt] = (byte)records;
    }

    /// <summary>
    /// The delta must be applied to the state it was made from, since a change record carries no
    /// definition and expects its model to be here.
    /// </summary>
    public void DeltaDeserialize(SNetworkReader reader)
    {
        for (var left = reader.ReadByte(); left > 0; left--)
        {
            var id = reader.ReadID();
            switch (reader.ReadByte())
            {
                case DeltaCompression.Create:
                    var model = GetModel(definitionIdPacker.GetLongID(reader.ReadUInt16()), id);
                    model.DeserializeDelta(reader);
                    Add(model);
                    break;
                case DeltaCompression.Change:
                    Models[id].DeserializeDelta(reader);
                    break;
                case DeltaCompression.Remove:
                    RemoveModel(id);
                    break;
                // The length of an unknown record is not known either, so the rest of the stream
                // could not be read.
                case var unknown:
                    throw new NotImplementedException($"{GetType().Name}. Not implemented: {unknown}");
            }
        }
    }

    public void Copy(IManagerNetworkModels source)
    {
        var others = ((AbstractManagerNetworkModels<T>)source).Models;
        foreach (var (id, other) in others)
        {
            if (Models.TryGetValue(id, out var known))
            {
                known.Copy(other);
                continue;
            }
            var model = GetModel(other.DefinitionID, id);
            model.Copy(other);
            Add(model);
        }
        if (Models.Count > others.Count)
            RemoveAllBut(others.Keys);
    }

    /// <summary>Makes a model without adding it.</summary>
    public T GetModel(string definitionId, ID id)
    {
        // A spare gets only a new ID. Its definition fits already, because the stacks are keyed by
        // it, and its other values are those it was stored with.
        if (_spareModels?.GetValueOrDefault(definitionId) is { Count: > 0 } spare)
        {
            var known = spare.Pop();
            known.ID = id;
            return known;
        }
        // A definition with components leaves the making to its creator component; any other makes
        // its model itself.
        var definition = defHolder[definitionId];
        ModelNetworkBase made;
        if (definition is not IDefinitionComponented componented)
            made = definition.CreateModel();
        else if (componented.TryGetComponent<IDefinitionGameModelCreator>(Components.GAME_MODEL_CREATOR, out var creator))
            made = creator.Create();
        else
            throw new InvalidOperationException($"Definition: {definitionId}, not found '{nameof(IDefinitionGameModelCreator)}' component");
        if (made is not T model)
            throw new InvalidOperationException($"Definiton model: {made.GetType()} is not {typeof(T).Name}");
        model.ID = id;
        model.DefinitionID = definitionId;
        return model;
    }

    void Add(T model)
    {
        // Models comes first, which gives its listeners their precedence. The finally block adds
        // the model to BaseModels even if one of them throws.
        try
        {
            Models.Add(model.ID, model);
        }
        finally
        {
            BaseModels.Add(model.ID, model);
        }
    }

    void RemoveAllBut(ICollection<ID> kept)
    {
        _removedModels.Clear();
        // The IDs are collected first, so that Models is not changed while it is being walked.
        foreach (var (id, _) in Models)
            if (!kept.Contains(id))
                _removedModels.Add(id);
        foreach (var id in _removedModels)
            RemoveModel(id);
    }
}
