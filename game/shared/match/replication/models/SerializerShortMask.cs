/*
 * Sends the change mask as two bytes, which leaves fifteen flags for fields beside the no-baseline
 * flag.
 */
namespace Game.Match;

public sealed class SerializerShortMask : SerializerMask
{
    public override int Width => 16;

    public override void WriteAll(uint flags, SNetworkWriter writer) => writer.Write((ushort)flags);

    public override uint ReadAll(SNetworkReader reader) => reader.ReadUInt16();
}
