/*
 * Sends the change mask as one byte, which leaves seven flags for fields beside the no-baseline
 * flag.
 */
namespace Game.Match;

public sealed class SerializerByteMask : SerializerMask
{
    public override int Width => 8;

    public override void WriteAll(uint flags, SNetworkWriter writer) => writer.Write((byte)flags);

    public override uint ReadAll(SNetworkReader reader) => reader.ReadByte();
}
