namespace MasterServer;

/// <summary>What the states of one ladder share.</summary>
public sealed class ModelLadder(DefinitionLadder definition, Regions region, IPlayersFilter filter, List<ModelLadder> siblings)
{
    public DefinitionLadder Definition { get; } = definition;
    public Regions Region { get; } = region;
    public IPlayersFilter Filter { get; } = filter;

    /// <summary>The places taken in the current match.</summary>
    public int CountInvitedPlayer { get; set; }

    /// <summary>The game server of the current match.</summary>
    public ModelPeerGame? ModelPeerGame { get; set; }

    /// <summary>From the choice to start a match until it is filled.</summary>
    public bool IsBusy { get; set; }

    /// <summary>The queued players for whom no other ladder has a place.</summary>
    public int CountUnserved(ModelMasterServer master) =>
        master.GetForSetting(Filter).Count - siblings.Sum(ladder => ladder != this && ladder.IsBusy ? ladder.PlacesLeft : 0);

    /// <summary>
    /// One ladder at a time looks for players and a free game server. While another match is being filled, a further one starts only for
    /// as many players as fill it, so that a few don't play apart from those who come after them.
    /// </summary>
    public bool CanBegin(ModelMasterServer master)
    {
        var busy = siblings.FindAll(ladder => ladder.IsBusy);
        return busy.TrueForAll(ladder => ladder.ModelPeerGame is not null)
            && CountUnserved(master) >= (busy.Count > 0 ? Definition.MaxPlayersCount : 1);
    }

    public int PlacesLeft => Definition.MaxPlayersCount - CountInvitedPlayer;

    public void Reset()
    {
        CountInvitedPlayer = 0;
        ModelPeerGame = null;
    }
}
