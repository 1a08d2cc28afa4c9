using App.Network;

namespace Game.Match;

/// <summary>The whole state of a battle. Clients read the body straight into theirs.</summary>
public class MessageFullGameState : SMessageBase
{
    public required AggregatorManagersNetworkModels State { get; set; }

    public override void Serialize(SNetworkWriter writer) => State.Serialize(writer);
}
