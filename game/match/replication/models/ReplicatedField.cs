using System.Numerics;
using System.Runtime.CompilerServices;
using ApplicationSystems;
using App.Network;
using EngineCore.NotifierTypes;

namespace Game.Match;

/// <summary>A value of a model on its way: how it is written, and when it counts as changed.</summary>
public abstract class ReplicatedField
{
    public abstract void Write(SNetworkWriter writer);
    public abstract void Read(SNetworkReader reader);
    public abstract void Copy(ReplicatedField source);
    public abstract bool DiffersFrom(ReplicatedField older);

    /// <summary>Writes the changes only. A value has no smaller form than itself; a collection may have one.</summary>
    public virtual void WriteDelta(ReplicatedField older, SNetworkWriter writer) => Write(writer);

    public virtual void ReadDelta(SNetworkReader reader) => Read(reader);

    public static ReplicatedField Of(NotifierProperty<bool> value) => new ReplicatedValue<bool>(value, (writer, flag) => writer.Write(flag), (reader, _) => reader.ReadBoolean());

    public static ReplicatedField Of(NotifierProperty<byte> value) => new ReplicatedValue<byte>(value, (writer, number) => writer.Write(number), (reader, _) => reader.ReadByte());

    public static ReplicatedField Of(NotifierProperty<ushort> value) => new ReplicatedValue<ushort>(value, (writer, number) => writer.Write(number), (reader, _) => reader.ReadUInt16());

    public static ReplicatedField Of(NotifierProperty<int> value) => new ReplicatedValue<int>(value, (writer, number) => writer.Write(number), (reader, _) => reader.ReadInt32());

    public static ReplicatedField Of(NotifierProperty<ID> value) => new ReplicatedValue<ID>(value, (writer, id) => writer.Write(id), (reader, _) => reader.ReadID());

    public static ReplicatedField Of(NotifierProperty<ExactNormalizedVector2> value) =>
        new ReplicatedValue<ExactNormalizedVector2>(value, (writer, vector) => writer.Write(vector), (reader, _) => reader.ReadExactNormalizedVector2());

    /// <summary>An enumeration travels as one byte.</summary>
    public static ReplicatedField Of<T>(NotifierProperty<T> value) where T : struct, Enum =>
        new ReplicatedValue<T>(value, (writer, name) => writer.Write((byte)Unsafe.BitCast<T, int>(name)), (reader, _) => Unsafe.BitCast<int, T>(reader.ReadByte()));

    public static ReplicatedField Of(NotifierProperty<string?> value) => new ReplicatedValue<string?>(value, (writer, text) => writer.Write(text), (reader, known) => reader.ReadString(known));
}

/// <param name="read">Is given the present value, so that an equal text need not be made anew.</param>
public sealed class ReplicatedValue<T>(
    NotifierProperty<T> value, Action<SNetworkWriter, T> write, Func<SNetworkReader, T, T> read, Func<T, T, bool>? differs = null) : ReplicatedField
{
    readonly NotifierProperty<T> _value = value;

    public override void Write(SNetworkWriter writer) => write(writer, _value.Value);

    public override void Read(SNetworkReader reader) => _value.Value = read(reader, _value.Value);

    public override void Copy(ReplicatedField source) => _value.Value = ((ReplicatedValue<T>)source)._value.Value;

    public override bool DiffersFrom(ReplicatedField older)
    {
        var past = ((ReplicatedValue<T>)older)._value.Value;
        return differs is null ? !EqualityComparer<T>.Default.Equals(_value.Value, past) : differs(_value.Value, past);
    }
}

/// <summary>
/// A place is told anew only when it has moved far enough from where it was last told to be.
/// Compared with an older snapshot alone, slow movement would get lost: no piece of it is worth sending.
/// </summary>
public sealed class ReplicatedPlace(NotifierProperty<Vector3> value, float distanceSquared) : ReplicatedField
{
    readonly NotifierProperty<Vector3> _value = value;
    Vector3? _told;

    public override void Write(SNetworkWriter writer) => writer.Write(Tell(_value.Value));

    public override void Read(SNetworkReader reader) => Take(reader.ReadVector3());

    public override void Copy(ReplicatedField source) => Take(((ReplicatedPlace)source)._value.Value);

    public override bool DiffersFrom(ReplicatedField older)
    {
        var past = ((ReplicatedPlace)older)._value.Value;
        return Tell(past) != past;
    }

    Vector3 Tell(Vector3 first)
    {
        var told = _told ?? first;
        if (Vector3.DistanceSquared(told, _value.Value) > distanceSquared)
            told = _value.Value;
        _told = told;
        return told;
    }

    void Take(Vector3 place)
    {
        _told = place;
        _value.Value = place;
    }
}
