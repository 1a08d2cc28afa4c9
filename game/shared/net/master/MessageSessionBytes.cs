namespace ApplicationSystems;

public class MessageSessionBytes : SMessageBase, ISessionMessage
{
    public string sessionId = "";
    public byte[] value = [];

    public MessageSessionBytes() { }

    public MessageSessionBytes(string sessionId, byte[] value)
    {
        this.sessionId = sessionId;
        this.value = value;
    }

    public string SessionKey
    {
        get => sessionId;
        set => sessionId = value;
    }

    public override void Deserialize(SNetworkReader reader)
    {
        sessionId = reader.ReadString();
        value = reader.ReadBytesAndSize();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(sessionId);
        writer.WriteBytesFull(value);
    }
}
