namespace Game.Match;

/// <summary>A full snapshot. Clients read the body directly into their live state.</summary>
public class MessageFullGameState : SMessageBase
{
    public required AggregatorManagersNetworkModels State { get; set; }

    public override void Serialize(SNetworkWriter writer) => State.Serialize(writer);
}
