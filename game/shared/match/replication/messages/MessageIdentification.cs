namespace Game.Match;

/// <summary>A client says which player it is.</summary>
public class MessageIdentification : SMessageBase
{
    /// <summary>The player's account.</summary>
    public int PlayerID { get; set; }

    public override void Deserialize(SNetworkReader reader) => PlayerID = reader.ReadInt32();

    public override void Serialize(SNetworkWriter writer) => writer.Write(PlayerID);
}
