namespace ApplicationSystems;

/// <summary>A byte array with a 32-bit length prefix.</summary>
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
