namespace ApplicationSystems;

/// <summary>A player or a bot joins a match.</summary>
public class MessageTeamMember : SMessageBase
{
    public int team;
    public byte[] state = [];

    public MessageTeamMember() { }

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
