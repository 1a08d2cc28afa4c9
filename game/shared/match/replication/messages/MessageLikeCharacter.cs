namespace Game.Match;

/// <summary>A player's like for a character after the match.</summary>
public class MessageLikeCharacter : SMessageBase
{
    public ID CharacterID { get; set; }

    public override void Deserialize(SNetworkReader reader) => CharacterID = reader.ReadID();

    public override void Serialize(SNetworkWriter writer) => writer.Write(CharacterID);
}
