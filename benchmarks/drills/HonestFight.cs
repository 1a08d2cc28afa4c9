using Core.ErrorHandling;
using Engine;
using Game.Match;
using Tests.Net;
using Tests.Servers;
using Tests.Simulation;

namespace Benchmarks.Drills;

/// <summary>Nine players fight a match, every other one over a bad line. A stranger has the tenth place.</summary>
sealed class HonestFight : IDisposable
{
    public const int Players = Site.PlayersOfMatch - 1;

    const double SecondsBetweenDecisions = 0.3;

    readonly Site _site;

    /// <summary>Of its own, because another match of the drill may have another arena.</summary>
    readonly World _world = new(new Host { Library = ServerBattle.Library });
    readonly LossyRelay _relay;
    readonly List<HeadlessClient> _players;

    /// <summary>For each player the newest snapshot's time, and when it arrived.</summary>
    readonly Dictionary<HeadlessClient, (float Snapshot, double Arrival)> _arrivals = [];
    readonly Action _decide;
    double _lastStep;

    public HonestFight(Site site, List<ScriptedClient> accounts, ScriptedClient stranger)
    {
        _site = site;
        _lastStep = site.Now;
        _world.Error += (exception, _) => site.Process(exception);
        site.Frame += StepWorld;
        (Match, GameServer) = site.Invite([.. accounts, stranger], _world);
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
                    new HeadlessClient(_world, Match, new() { playerId = account.AccountId }, number % 2 == 0 ? network.CreateSocket : null)
            ),
        ];
        _players.ForEach(player => player.Get<ErrorHandler>().OnErrorProcessStarted += (_, args) => site.Process(args.Exception));
        _decide = site.AtRate(1 / SecondsBetweenDecisions, () => _players.ForEach(BadLines.Decide));
        site.Frame += Play;
        site.Until(() => _players.TrueForAll(player => player.IsPlaying), "the fight to begin");
        site.Wait(5);
    }

    public GameInfo Match { get; }
    public Participant GameServer { get; }

    /// <summary>The longest wait of a player for a snapshot, in seconds.</summary>
    public double LongestSilence { get; private set; }

    /// <summary>Begins to measure anew.</summary>
    public void Watch() => LongestSilence = 0;

    public void Dispose()
    {
        _site.Frame -= Play;
        _site.Frame -= StepWorld;
        _players.ForEach(player => player.Dispose());
        _relay.Dispose();
        _world.Dispose();
    }

    void StepWorld()
    {
        var now = _site.Now;
        _world.Step(now - _lastStep);
        _lastStep = now;
    }

    void Play()
    {
        _relay.Tick();
        _decide();
        // The world's time leaves out most of a stall of this process, which is not the server's fault.
        var now = _world.GameTime;
        foreach (var player in _players)
        {
            var newest = player.Get<ManagerInterpolation>().LastReceivedWorldTime;
            if (!_arrivals.TryGetValue(player, out var last) || newest > last.Snapshot)
                _arrivals[player] = last = (newest, now);
            LongestSilence = Math.Max(LongestSilence, now - last.Arrival);
        }
    }
}
