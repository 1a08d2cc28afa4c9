namespace MasterServer;

/// <summary>What the states of one ladder share.</summary>
public sealed class ModelLadder(DefinitionLadder definition, Regions region, IPlayersFilter filter)
{
    public DefinitionLadder Definition { get; } = definition;
    public Regions Region { get; } = region;
    public IPlayersFilter Filter { get; } = filter;

    /// <summary>The places taken in the current match.</summary>
    public int CountInvitedPlayer { get; set; }

    /// <summary>The game server of the current match.</summary>
    public ModelPeerGame? ModelPeerGame { get; set; }

    public int PlacesLeft => Definition.MaxPlayersCount - CountInvitedPlayer;

    public void Reset()
    {
        CountInvitedPlayer = 0;
        ModelPeerGame = null;
    }
}
