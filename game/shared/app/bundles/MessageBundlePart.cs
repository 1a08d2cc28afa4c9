/*
 * Carries one piece of a bundle over the network, with the bundle's name and the piece's position.
 */
namespace App;

public class MessageBundlePart : SMessageBase
{
    public string BundleName = "";
    public ushort CurrentIndexPart;

    /// <summary>How many parts the bundle has.</summary>
    public ushort Length;

    public byte[] Data = [];

    /// <summary>
    /// Must read the fields in the order and with the types that Serialize writes, because the
    /// stream holds no field names.
    /// </summary>
    public override void Deserialize(SNetworkReader reader)
    {
        BundleName = reader.ReadString();
        CurrentIndexPart = reader.ReadUInt16();
        Length = reader.ReadUInt16();
        Data = reader.ReadBytesAndSize();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(BundleName);
        writer.Write(CurrentIndexPart);
        writer.Write(Length);
        writer.WriteBytesFull(Data);
    }
}
