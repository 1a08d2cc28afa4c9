namespace ApplicationSystems;

/// <summary>A registration and its answer; only the answer has a result and an account.</summary>
public class MessageRegisterAccount : SMessageBase
{
    public string login = "";
    public string password = "";
    public string primaryId = "";
    public string primaryPass = "";
    public AuthResult result;
    public int accId;

    public override void Deserialize(SNetworkReader reader)
    {
        login = reader.ReadString();
        password = reader.ReadString();
        primaryId = reader.ReadString();
        primaryPass = reader.ReadString();
        if (reader.Remaining == 0)
            return;
        result = (AuthResult)reader.ReadInt16();
        accId = reader.ReadInt32();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(login);
        writer.Write(password);
        writer.Write(primaryId);
        writer.Write(primaryPass);
        if (result == AuthResult.None)
            return;
        writer.Write((short)result);
        writer.Write(accId);
    }
}
