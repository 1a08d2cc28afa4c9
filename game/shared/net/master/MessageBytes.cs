using App.Network;

namespace ApplicationSystems;

/// <summary>Bytes whose meaning the code says under which they travel.</summary>
public class MessageBytes : SMessageBase
{
    public byte[] value = [];

    public MessageBytes() { }

    public MessageBytes(byte[] value) => this.value = value;

    public override void Deserialize(SNetworkReader reader) => value = reader.ReadBlock();

    public override void Serialize(SNetworkWriter writer) => writer.WriteBlock(value);
}
