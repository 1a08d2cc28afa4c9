using EngineCore.NotifierTypes;

namespace MasterServer;

/// <summary>What the master's services share: the registered game servers, the matchmaking queue and the addresses of the settings.</summary>
public class ModelMasterServer(ConfigMaster config) : IMasterConnectionInfo
{
    /// <summary>A problem that the operators should hear of.</summary>
    public GameEvent<GameEventSimpleArg<string>> OnReport { get; } = new();

    /// <summary>In the order of their registration.</summary>
    public NotifierList<ModelPeerGame> Peers { get; } = [];

    /// <summary>The players who wait for a match, the oldest first.</summary>
    public NotifierList<ModelLadderQueueElem> LadderQueue { get; } = [];

    public NetConnectionInfo ConfigMasterConnect { get; } = new() { ip = config.thisMachineIp, port = config.port };

    public ConfigPortRange ConfigPortRange { get; } = new(config.portRangeMin, config.portRangeMax);

    public ConfigDatabase ConfigDatabase { get; } =
        new()
        {
            dbIp = config.dbIp,
            dbPort = config.dbPort,
            dbLogin = config.dbLogin,
            dbPassword = config.dbPassword,
            dataBase = config.dbName,
        };

    /// <summary>
    /// Locks and returns a free game server of the region, or reports that there is none. It is one of the machine that starts the fewest
    /// matches just now.
    /// </summary>
    public ModelPeerGame? GetFreePeer(Regions region)
    {
        var starts = Peers.Where(peer => peer.IsLock && peer.IsReady).CountBy(peer => peer.Ip).ToDictionary();
        if (Peers.Where(peer => peer.IsFreePeer && peer.Region == region).MinBy(peer => starts.GetValueOrDefault(peer.Ip)) is { } free)
        {
            free.IsLock = true;
            return free;
        }
        LoggerLadder.LogWarning("Not exist free peer!");
        OnReport.Dispatch(this, new($"Not exist free peer region:{region}!"));
        return null;
    }

    public List<ModelLadderQueueElem> GetForSetting(IPlayersFilter filter) => LadderQueue.FindAll(filter.CheckPlayer);

    /// <summary>Does nothing if the account is not queued.</summary>
    public void RemovePlayer(int accId)
    {
        if (LadderQueue.Find(player => player.AccId == accId) is { } queued)
            LadderQueue.Remove(queued);
    }
}

/// <summary>The UDP ports for matches, from <paramref name="min"/> up to but not including <paramref name="max"/>.</summary>
public sealed record ConfigPortRange(int min, int max);
