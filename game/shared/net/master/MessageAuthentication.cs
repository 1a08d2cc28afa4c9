namespace ApplicationSystems;

/// <summary>A login and its answer.</summary>
public class MessageAuthentication : SMessageBase, ISessionMessage
{
    public int accId;
    public string login = "";
    public string md5Pwd = "";
    public AuthResult result;

    public string SessionKey { get; set; } = "";

    public override void Deserialize(SNetworkReader reader)
    {
        accId = reader.ReadInt32();
        login = reader.ReadString();
        md5Pwd = reader.ReadString();
        SessionKey = reader.ReadString();
        result = (AuthResult)reader.ReadInt16();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(accId);
        writer.Write(login);
        writer.Write(md5Pwd);
        writer.Write(SessionKey);
        writer.Write((short)result);
    }
}
