namespace ApplicationSystems;

public class MessagePeerPlayerInfo : SMessageBase
{
    public int accId;
    public string nickName = "";

    public override void Deserialize(SNetworkReader reader)
    {
        accId = reader.ReadInt32();
        nickName = reader.ReadString();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(accId);
        writer.Write(nickName);
    }
}
