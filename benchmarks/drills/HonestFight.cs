using Game.Match;
using Tests.Net;
using Tests.Servers;

namespace Benchmarks.Drills;

/// <summary>Ten players fight a match, every other one over a bad line.</summary>
sealed class HonestFight : IDisposable
{
    const double SecondsBetweenDecisions = 0.3;

    readonly Site _site;
    readonly LossyRelay _relay;
    readonly List<HeadlessClient> _players;

    /// <summary>For each player the newest snapshot's time, and the frames since it arrived.</summary>
    readonly Dictionary<HeadlessClient, (float Snapshot, int Frames)> _waits = [];
    double _nextDecision;
    int _longestWait;

    public HonestFight(Site site, List<ScriptedClient> accounts)
    {
        _site = site;
        (Match, GameServer) = site.Invite(accounts);
        var network = new LossyNetwork(site.World.Clock)
        {
            Delay = 0.15,
            Jitter = 0.1,
            Loss = 0.05,
        };
        _relay = new(network, Match.port);
        _players =
        [
            .. accounts.Select(
                (account, number) =>
                    new HeadlessClient(
                        site.World,
                        Match,
                        new() { playerId = account.AccountId },
                        number % 2 == 0 ? network.CreateSocket : null
                    )
            ),
        ];
        site.Frame += Play;
        site.Until(() => _players.TrueForAll(player => player.IsPlaying), "the fight to begin");
        site.Wait(5);
    }

    public GameInfo Match { get; }
    public Participant GameServer { get; }

    /// <summary>The longest wait of a player for a snapshot, in seconds.</summary>
    // Counted in frames, so that a stall of this process is not blamed on the server.
    public double LongestSilence => _longestWait * Engine.World.FixedStep / 2;

    /// <summary>Begins to measure anew.</summary>
    public void Watch() => _longestWait = 0;

    public void Dispose()
    {
        _site.Frame -= Play;
        _players.ForEach(player => player.Dispose());
        _relay.Dispose();
    }

    void Play()
    {
        _relay.Tick();
        if (_site.Now > _nextDecision)
        {
            _nextDecision = _site.Now + SecondsBetweenDecisions;
            _players.ForEach(BadLines.Decide);
        }
        foreach (var player in _players)
        {
            var (known, frames) = _waits.GetValueOrDefault(player);
            var newest = player.Get<ManagerInterpolation>().LastReceivedWorldTime;
            _waits[player] = (newest, newest > known ? 0 : frames + 1);
            if (!player.Get<ManagerNetworkModelMatchResult>().MatchIsCompleted.Value)
                _longestWait = Math.Max(_longestWait, _waits[player].Frames);
        }
    }
}
