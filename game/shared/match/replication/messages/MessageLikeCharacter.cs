using App.Network;
using ApplicationSystems;

namespace Game.Match;

/// <summary>A player likes how somebody fought.</summary>
public class MessageLikeCharacter : SMessageBase
{
    public ID CharacterID { get; set; }

    public override void Deserialize(SNetworkReader reader) => CharacterID = reader.ReadID();

    public override void Serialize(SNetworkWriter writer) => writer.Write(CharacterID);
}
