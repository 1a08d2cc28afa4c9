/*
 * Gives the properties of a model a common form, so that ReplicatedModel can write, read, copy and
 * compare them in loops without knowing their types. For a delta it asks DiffersFrom of each field
 * and calls WriteDelta on the changed ones; the receiver calls ReadDelta in the same order. The Of
 * overloads pick the encoding by the type of the property and wrap it in a ReplicatedValue.
 * Nothing in the stream marks where a field starts or what it is, so both sides must build the
 * same fields in the same order.
 */
using System.Runtime.CompilerServices;

namespace Game.Match;

/// <summary>One replicated value of a model: its encoding and its change test.</summary>
public abstract class ReplicatedField
{
    public abstract void Write(SNetworkWriter writer);
    public abstract void Read(SNetworkReader reader);
    /// <summary>
    /// The source must be the same kind of field, because implementations cast it; ReplicatedModel
    /// compares the model types before it calls this.
    /// </summary>
    public abstract void Copy(ReplicatedField source);
    /// <summary>
    /// May change state: ReplicatedPlace settles here which position the following write sends.
    /// </summary>
    public abstract bool DiffersFrom(ReplicatedField older);

    /// <summary>Writes the delta, which is the whole value unless a collection overrides it.</summary>
    public virtual void WriteDelta(ReplicatedField older, SNetworkWriter writer) => Write(writer);

    /// <summary>
    /// Must consume exactly what WriteDelta wrote, so a class that overrides one normally has to
    /// override both.
    /// </summary>
    public virtual void ReadDelta(SNetworkReader reader) => Read(reader);

    public static ReplicatedField Of(NotifierProperty<bool> value) =>
        new ReplicatedValue<bool>(value, (writer, flag) => writer.Write(flag), (reader, _) => reader.ReadBoolean());

    public static ReplicatedField Of(NotifierProperty<byte> value) =>
        new ReplicatedValue<byte>(value, (writer, number) => writer.Write(number), (reader, _) => reader.ReadByte());

    public static ReplicatedField Of(NotifierProperty<ushort> value) =>
        new ReplicatedValue<ushort>(value, (writer, number) => writer.Write(number), (reader, _) => reader.ReadUInt16());

    public static ReplicatedField Of(NotifierProperty<int> value) =>
        new ReplicatedValue<int>(value, (writer, number) => writer.Write(number), (reader, _) => reader.ReadInt32());

    public static ReplicatedField Of(NotifierProperty<ID> value) =>
        new ReplicatedValue<ID>(value, (writer, id) => writer.Write(id), (reader, _) => reader.ReadID());

    public static ReplicatedField Of(NotifierProperty<ExactNormalizedVector2> value) =>
        new ReplicatedValue<ExactNormalizedVector2>(
            value,
            (writer, vector) => writer.Write(vector),
            (reader, _) => reader.ReadExactNormalizedVector2()
        );

    /// <summary>A field for an enumeration, sent as one byte.</summary>
    public static ReplicatedField Of<T>(NotifierProperty<T> value)
        where T : struct, Enum =>
        new ReplicatedValue<T>(
            value,
            (writer, name) => writer.Write((byte)Unsafe.BitCast<T, int>(name)),
            (reader, _) => Unsafe.BitCast<int, T>(reader.ReadByte())
        );

    public static ReplicatedField Of(NotifierProperty<string?> value) =>
        new ReplicatedValue<string?>(value, (writer, text) => writer.Write(text), (reader, known) => reader.ReadString(known));
}
