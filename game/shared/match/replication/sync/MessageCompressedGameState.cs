namespace Game.Match;

/// <summary>A delta snapshot. Clients read the body directly into their live state.</summary>
public class MessageCompressedGameState : SMessageBase
{
    /// <summary>Deltas already encoded for other clients. Clear it when the state has changed.</summary>
    public SharedDeltas Deltas { get; } = new();

    /// <summary>The match member it is meant for.</summary>
    public int PlayerID { get; set; }

    public required AggregatorManagersNetworkModels StateFrom { get; set; }

    public required AggregatorManagersNetworkModels StateTo { get; set; }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(PlayerID);
        Deltas.Write(StateFrom, StateTo, writer);
    }
}
