using App.Network;

namespace Game.Match;

/// <summary>The difference between two states of a battle. Clients read the body straight into theirs.</summary>
public class MessageCompressedGameState : SMessageBase
{
    /// <summary>What the message wrote for other clients. To be cleared when the states have changed.</summary>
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
