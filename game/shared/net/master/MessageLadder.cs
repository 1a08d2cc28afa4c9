namespace ApplicationSystems;

public enum TypeLadderResult
{
    None = 0,
    Success = 1,
    Fail = 2,
}

public enum Regions
{
    WesternEurope = 0,
    Asia = 1,
    CentralAmerica = 2,
}

/// <summary>Joins or leaves the matchmaking queue, and the answer.</summary>
public class MessageLadder : SMessageBase, ISessionMessage
{
    public string error = "";
    public TypeLadderResult result;
    public string settings = "";

    public string SessionKey { get; set; } = "";

    /// <summary>The regions that the player prefers; at most 255.</summary>
    public List<Regions> PreferredRegions { get; } = [];

    public override void Deserialize(SNetworkReader reader)
    {
        error = reader.ReadString();
        SessionKey = reader.ReadString();
        result = (TypeLadderResult)reader.ReadInt16();
        settings = reader.ReadString();
        PreferredRegions.Clear();
        for (var left = reader.ReadByte(); left > 0; left--)
            PreferredRegions.Add((Regions)reader.ReadByte());
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(error);
        writer.Write(SessionKey);
        writer.Write((short)result);
        writer.Write(settings);
        writer.Write(checked((byte)PreferredRegions.Count));
        foreach (var region in PreferredRegions)
            writer.Write((byte)region);
    }
}
