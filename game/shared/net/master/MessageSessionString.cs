namespace ApplicationSystems;

public class MessageSessionString : SharedArgsMessage, ISessionMessage
{
    public string Value = "";

    public MessageSessionString() { }

    public MessageSessionString(string value) => Value = value;

    public string SessionKey { get; set; } = "";

    public override void Deserialize(SNetworkReader reader)
    {
        SessionKey = reader.ReadString();
        Value = reader.ReadString();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(SessionKey);
        writer.Write(Value);
    }
}
