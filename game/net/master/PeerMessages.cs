/*
 * Defines the messages about game servers, players, ratings, bots and team members, with their
 * binary layout. Each class writes its fields in a fixed order without tags, and its Deserialize
 * reads them back in that same order and width. Adding, moving or resizing a field thus means
 * changing both methods together, on both ends. Data that is opaque here, such as a bot or a
 * member's state, travels as a block of bytes whose content these classes do not look at.
 */
using App.Network;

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
        // Four bytes wide here, matching the int cast in Serialize.
        result = (PeerMessageResult)reader.ReadInt32();
        error = reader.ReadString();
        // Travels as a single byte, so only region values from 0 to 255 survive the trip.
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

public class MessagePlayerRatingArgs : SMessageBase
{
    public int accId;
    public bool isBot;
    public int pvpRating;

    public override void Deserialize(SNetworkReader reader)
    {
        accId = reader.ReadInt32();
        isBot = reader.ReadBoolean();
        pvpRating = reader.ReadInt32();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(accId);
        writer.Write(isBot);
        writer.Write(pvpRating);
    }

    /// <summary>
    /// Gives a line such as "accId:7 isBot:False pvp:1200".
    /// </summary>
    public override string ToString() => $"accId:{accId} isBot:{isBot} pvp:{pvpRating}";
}

public class MessageBotInfo : SMessageBase
{
    public int targetMmr;
    public int pvpRating;
    public byte[] botInfo = [];

    public MessageBotInfo()
    {
    }

    /// <summary>
    /// Sets only the target; pvpRating stays 0 and botInfo empty until they are filled in or read.
    /// </summary>
    public MessageBotInfo(int targetMmr) => this.targetMmr = targetMmr;

    public override void Deserialize(SNetworkReader reader)
    {
        targetMmr = reader.ReadInt32();
        pvpRating = reader.ReadInt32();
        // ReadBlock is the counterpart of WriteBlock; the two have to be exchanged together.
        botInfo = reader.ReadBlock();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(targetMmr);
        writer.Write(pvpRating);
        writer.WriteBlock(botInfo);
    }
}

/// <summary>A player or a bot joins a match.</summary>
public class MessageTeamMember : SMessageBase
{
    public int team;
    public byte[] state = [];

    public MessageTeamMember()
    {
    }

    /// <summary>
    /// Keeps the array itself, not a copy, so a change to it before Serialize changes what is sent.
    /// </summary>
    public MessageTeamMember(int team, byte[] state)
    {
        this.team = team;
        this.state = state;
    }

    public override void Deserialize(SNetworkReader reader)
    {
        team = reader.ReadInt32();
        state = reader.ReadBlock();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(team);
        writer.WriteBlock(state);
    }
}
