namespace ApplicationSystems;

/// <summary>A raw byte payload, whose meaning depends on the message code.</summary>
public class MessageBytes : SMessageBase
{
    public byte[] value = [];

    public MessageBytes() { }

    public MessageBytes(byte[] value) => this.value = value;

    public override void Deserialize(SNetworkReader reader) => value = reader.ReadBlock();

    public override void Serialize(SNetworkWriter writer) => writer.WriteBlock(value);
}
