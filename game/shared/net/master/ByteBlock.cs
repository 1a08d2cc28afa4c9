using App.Network;

namespace ApplicationSystems;

/// <summary>Bytes behind a 32-bit count, as several messages of the master carry them.</summary>
static class ByteBlock
{
    public static void WriteBlock(this SNetworkWriter writer, byte[]? bytes)
    {
        bytes ??= [];
        writer.Write(bytes.Length);
        writer.Write(bytes, bytes.Length);
    }

    public static byte[] ReadBlock(this SNetworkReader reader) => reader.ReadBytes(reader.ReadInt32());
}
