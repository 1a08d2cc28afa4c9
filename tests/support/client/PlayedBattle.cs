using Core.ErrorHandling;
using NotEngineApplication.Network.UDP;
using Tests.Simulation;

namespace Tests.ClientMatch;

/// <summary>
/// A game server with a battle on the first arena, and players without screens who live in a world of their own. Time passes for all of
/// them together.
/// </summary>
public sealed class PlayedBattle : IDisposable
{
    readonly List<HeadlessClient> _clients = [];
    double _nextFrame;
    double _nextServerStep;

    public PlayedBattle(int seed = 1, GameInfo? match = null, Action<DefinitionHolderScene>? changeRules = null)
    {
        Server = new(seed, match, changeRules);
        World = new(
            new Host
            {
                Clock = Server.Clock,
                Library = Server.World.Host.Library,
                Random = new((ulong)seed),
            }
        );
        for (var load = World.Load(Server.Match.mapName); !load.IsDone; )
            World.Step(0);
        // The players' frames are offset from the server's steps, as on separate machines.
        _nextFrame = Server.Clock.Now + 0.004;
        _nextServerStep = Server.Clock.Now;
        Server.Get<ManagerServerGameTicks>().OnTick.AddSubscription((_, _) => RunPlayers(Server.Clock.Now + ServerStepSeconds));
    }

    public ServerBattle Server { get; }

    /// <summary>How long the server works on each step of the battle.</summary>
    public double ServerStepSeconds { get; set; }

    /// <summary>The world of the players.</summary>
    public World World { get; }

    /// <summary>How long a frame of the players takes.</summary>
    public double FrameSeconds { get; set; } = 1 / 60.0;

    /// <summary>Raised after each frame of the players.</summary>
    public event Action? Framed;

    /// <summary>A player who has not connected yet.</summary>
    public HeadlessClient Add(ModelPlayerState player, Func<ILightSocket>? createSocket = null)
    {
        var client = new HeadlessClient(World, Server.Match, player, createSocket ?? Server.Network.CreateSocket);
        client.Get<ErrorHandler>().OnErrorProcessStarted += (_, args) => Server.Errors.Add(args.Exception);
        _clients.Add(client);
        return client;
    }

    /// <summary>A player who stands on the arena and can act.</summary>
    public HeadlessClient Join(int playerID, TeamNumber team) => Join(Server.Announce(playerID, team));

    /// <inheritdoc cref="Join(int, TeamNumber)"/>
    public HeadlessClient Join(ModelPlayerState player)
    {
        var client = Add(player);
        var end = Server.Clock.Now + 15;
        var nextRequest = 0.0;
        while (!client.IsPlaying)
        {
            if (Server.Clock.Now > end)
                throw new TimeoutException($"Player {player.playerId} did not get into the battle. {string.Join("; ", Server.Errors)}");
            if (Server.Clock.Now > nextRequest)
            {
                nextRequest = Server.Clock.Now + 0.5;
                client.Input.SendStartBattle();
            }
            Step();
        }
        return client;
    }

    /// <summary>The player closes the game.</summary>
    public void Close(HeadlessClient client)
    {
        _clients.Remove(client);
        client.Dispose();
    }

    /// <summary>A player's character on the server.</summary>
    public ControllerCharacter Find(HeadlessClient client) => Server.Get<ManagerControllerCharacters>().Controllers[client.Character!.ID];

    /// <summary>One step of the server, and the frames that the players have meanwhile.</summary>
    public void Step()
    {
        RunPlayers(_nextServerStep);
        Server.World.Step(World.FixedStep);
        _nextServerStep += World.FixedStep;
    }

    /// <summary>The server and the players stand still, as on one machine that sleeps.</summary>
    public void Sleep(double seconds)
    {
        Server.Clock.Advance(seconds);
        _nextFrame += seconds;
        _nextServerStep += seconds;
    }

    /// <summary>The server stands still while the players go on.</summary>
    public void HangServer(double seconds)
    {
        _nextServerStep += seconds;
        Run(seconds);
    }

    /// <summary>The players stand still while the server goes on.</summary>
    public void HangPlayers(double seconds)
    {
        _nextFrame += seconds;
        Run(seconds);
    }

    public void Run(double seconds)
    {
        for (var end = Server.Clock.Now + seconds; Server.Clock.Now < end; )
            Step();
    }

    public void Dispose()
    {
        foreach (var client in _clients)
            client.Dispose();
        World.Dispose();
        Server.Dispose();
    }

    void RunPlayers(double until)
    {
        for (; _nextFrame < until; _nextFrame += FrameSeconds)
        {
            Server.Clock.WaitUntil(_nextFrame);
            World.Step(FrameSeconds);
            Framed?.Invoke();
        }
        Server.Clock.WaitUntil(until);
    }
}
