namespace MasterServer;

/// <summary>Selects the queued players that one ladder serves.</summary>
public interface IPlayersFilter
{
    bool CheckPlayer(ModelLadderQueueElem player);
}

/// <summary>Accepts a player whom all its filters accept.</summary>
public sealed class PlayersFilterAnd(params IPlayersFilter[] filters) : IPlayersFilter
{
    public bool CheckPlayer(ModelLadderQueueElem player)
    {
        foreach (var filter in filters)
            if (!filter.CheckPlayer(player))
                return false;
        return true;
    }
}

/// <summary>Looks only at the first preferred region.</summary>
public sealed class PlayersFilterRegions(Regions region) : IPlayersFilter
{
    public bool CheckPlayer(ModelLadderQueueElem player) => player.PreferredRegions[0] == region;
}

public sealed class PlayersFilterTypeGame(TypePlayers type) : IPlayersFilter
{
    readonly string _setting = type.ToString();

    public bool CheckPlayer(ModelLadderQueueElem player) => player.Setting == _setting;
}

/// <summary>Both bounds are inclusive.</summary>
public sealed class PlayersFilterRating(int minRating, int maxRating) : IPlayersFilter
{
    public bool CheckPlayer(ModelLadderQueueElem player) => minRating <= player.Rating && player.Rating <= maxRating;
}
