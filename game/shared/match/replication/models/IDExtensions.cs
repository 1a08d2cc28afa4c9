/*
 * Sends an id as its bare value, read back as 16 bits.
 */
namespace ApplicationSystems;

public static class IDExtensions
{
    public static void Write(this SNetworkWriter writer, ID id) => writer.Write(id.Value);

    public static ID ReadID(this SNetworkReader reader) => new(reader.ReadUInt16());
}
