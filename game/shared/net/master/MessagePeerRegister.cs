namespace ApplicationSystems;

public enum PeerMessageResult
{
    None = 0,
    Success = 1,
    Fail = 2,
}

/// <summary>A game server registers with the master, and the answer.</summary>
public class MessagePeerRegister : SMessageBase, ISessionMessage
{
    public int pid;
    public string login = "";
    public string password = "";
    public string peerIp = "";
    public PeerMessageResult result;
    public string error = "";
    public Regions region;

    public string SessionKey { get; set; } = "";

    public override void Deserialize(SNetworkReader reader)
    {
        SessionKey = reader.ReadString();
        pid = reader.ReadInt32();
        login = reader.ReadString();
        password = reader.ReadString();
        peerIp = reader.ReadString();
        result = (PeerMessageResult)reader.ReadInt32();
        error = reader.ReadString();
        region = (Regions)reader.ReadByte();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(SessionKey);
        writer.Write(pid);
        writer.Write(login);
        writer.Write(password);
        writer.Write(peerIp);
        writer.Write((int)result);
        writer.Write(error);
        writer.Write((byte)region);
    }
}
