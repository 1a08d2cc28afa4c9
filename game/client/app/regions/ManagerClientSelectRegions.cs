using App.Network;

namespace Client;

/// <summary>Pings the game servers of every region now and then, and keeps the regions in which this player should be matched.</summary>
public class ManagerClientSelectRegions(IProcessAggregator processAggregator, INetClient client, IAnalyticsManager analytics, World world)
    : IInitializable,
        IDisposable
{
    /// <summary>A region other than the first is preferred only below this ping.</summary>
    const int MaxComfortablePing = 60;

    /// <summary>Western Europe goes first below this ping, however near the others are.</summary>
    const int MaxWesternEuropePing = 160;

    const double ResendSeconds = 1;
    const double PingSeconds = 2;
    const double PauseSeconds = 600;
    const double PauseWhileSearchingSeconds = 30;
    const double PauseWithoutServersSeconds = 10;

    readonly SelectRegionAnalyticsEvent _analyticsEvent = new(analytics);
    readonly List<GameServerPing> _pings = [];
    List<Regions> _automatic = [Regions.WesternEurope];
    List<Regions> _manual = [];
    RegionsMessage? _answer;
    bool _isStarted;

    public GameEvent<GameEventArgs> OnUpdateRegions { get; } = new();

    /// <summary>True from the end of the first round on, even if no server answered.</summary>
    public bool IsSelectedRegion { get; set; }

    /// <summary>
    /// Set during a search for a match. The region's game servers may go away meanwhile, so the rounds are more frequent. As long as there
    /// are any, the region stays, because a change costs the player his place in the queue.
    /// </summary>
    public bool IsPlayerSearching { get; set; }

    public bool IsAutoRegionSelected { get; private set; } = true;
    public IReadOnlyList<Regions> PreferredRegions => IsAutoRegionSelected ? _automatic : _manual;

    public void Initialize() =>
        client.RegisterHandler<RegionsMessage>(NetMasterNetworkMessageTypes.GetGameServerRegions, answer => _answer = answer);

    public void Dispose()
    {
        client.UnregisterHandler(NetMasterNetworkMessageTypes.GetGameServerRegions);
        processAggregator.Uninit();
        ReleasePings();
    }

    /// <summary>Only the first call counts.</summary>
    public void StartSelectRegion()
    {
        if (_isStarted)
            return;
        _isStarted = true;
        processAggregator.RegisterIEnumerateProcessor(Select());
    }

    public void SetManualPreferredRegions(List<Regions>? regions)
    {
        if (regions is not { Count: > 0 })
            return;
        _manual = regions;
        IsAutoRegionSelected = false;
        OnUpdateRegions.Dispatch(this, GameEventArgs.Empty);
    }

    public void UseAutoPreferredRegions()
    {
        IsAutoRegionSelected = true;
        OnUpdateRegions.Dispatch(this, GameEventArgs.Empty);
    }

    /// <summary>Chooses the regions from one round's answered pings. Without a measurable time the earlier choice stays.</summary>
    public void Evaluate(IEnumerable<(Regions Region, int Milliseconds)> pings)
    {
        var sorted = pings
            .GroupBy(ping => ping.Region, ping => ping.Milliseconds)
            .Where(times => times.Sum() > 0)
            .Select(times => (Region: times.Key, Average: times.Sum() / times.Count()))
            .OrderByDescending(entry => entry is (Regions.WesternEurope, < MaxWesternEuropePing))
            .ThenBy(entry => entry.Average)
            .ToList();
        IsSelectedRegion = true;
        if (sorted.Count > 0)
        {
            _automatic =
            [
                .. sorted.Where((entry, place) => place == 0 || entry.Average < MaxComfortablePing).Select(entry => entry.Region),
            ];
            OnUpdateRegions.Dispatch(this, GameEventArgs.Empty);
        }
        _analyticsEvent.ClearEvent();
        _analyticsEvent.SetPreferredRegions(_automatic);
        foreach (var (region, average) in sorted)
            _analyticsEvent.SetRegionPing(region, average);
        _analyticsEvent.Send();
    }

    IEnumerator Select()
    {
        while (true)
        {
            _answer = null;
            for (var resendTime = 0.0; _answer is null; )
            {
                if (world.RealTime >= resendTime && client.IsConnected)
                {
                    client.Send(NetMasterNetworkMessageTypes.GetGameServerRegions, new EmptyMessage());
                    resendTime = world.RealTime + ResendSeconds;
                }
                yield return null;
            }
            var served = _answer.RegionsIPAddressMap.Keys;
            var staysInRegion = IsSelectedRegion && IsPlayerSearching && served.Contains(_automatic[0]);
            if (!staysInRegion)
                foreach (var (region, addresses) in _answer.RegionsIPAddressMap)
                    _pings.AddRange(addresses.Select(address => new GameServerPing(region, new(address, (int)(PingSeconds * 1000)))));
            for (var end = world.RealTime + PingSeconds; world.RealTime <= end && !_pings.TrueForAll(ping => ping.Echo.IsDone); )
                yield return null;
            // Pings may be blocked. A region without a game server would keep the player in the queue for ever.
            if (served.Count > 0 && !_automatic.Exists(served.Contains))
            {
                _automatic = [served.First()];
                OnUpdateRegions.Dispatch(this, GameEventArgs.Empty);
            }
            // Every evaluation sends an analytics event. Without game servers, only the first one is worth sending.
            if (!staysInRegion && (served.Count > 0 || !IsSelectedRegion))
                Evaluate(
                    _pings
                        .Where(ping => ping.Echo is { IsDone: true, Milliseconds: >= 0 })
                        .Select(ping => (ping.Region, ping.Echo.Milliseconds))
                );
            ReleasePings();
            for (var start = world.RealTime; world.RealTime < start + GetPause(hasServers: served.Count > 0); )
                yield return null;
        }
    }

    /// <summary>The seconds between two rounds. A search that begins during the pause shortens it.</summary>
    double GetPause(bool hasServers) =>
        !hasServers ? PauseWithoutServersSeconds
        : IsPlayerSearching ? PauseWhileSearchingSeconds
        : PauseSeconds;

    void ReleasePings()
    {
        _pings.ForEach(ping => ping.Echo.Dispose());
        _pings.Clear();
    }

    record GameServerPing(Regions Region, EchoPing Echo);
}
