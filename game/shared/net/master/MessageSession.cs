namespace ApplicationSystems;

public class MessageSession : SharedArgsMessage, ISessionMessage
{
    public string SessionKey { get; set; } = "";

    public override void Deserialize(SNetworkReader reader) => SessionKey = reader.ReadString();

    public override void Serialize(SNetworkWriter writer) => writer.Write(SessionKey);
}
