using ApplicationSystems.DataModels;
using Core.ErrorHandling;
using Engine;
using Game.Match;
using NotEngineApplication.Network.UDP;
using Tests.Simulation;

namespace Tests.ClientMatch;

/// <summary>
/// A game server with a battle on the first arena, and players without screens who live in a world of their own and have sixty
/// frames a second. Time passes for all of them together.
/// </summary>
sealed class PlayedBattle : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly List<HeadlessClient> _clients = [];
    double _nextFrame;
    double _nextServerStep;

    public PlayedBattle(int seed = 1)
    {
        Server = new(seed);
        World = new(new Host { Clock = Server.Clock, Library = Server.World.Host.Library });
        for (var load = World.Load("SceneGame_level_1"); !load.IsDone;)
            World.Step(0);
        // Nothing keeps their frames and the server's steps in time with each other.
        (_nextFrame, _nextServerStep) = (Server.Clock.Now + 0.004, Server.Clock.Now);
    }

    public ServerBattle Server { get; }

    /// <summary>The players' one.</summary>
    public World World { get; }

    /// <summary>After each frame of the players.</summary>
    public event Action? Framed;

    /// <summary>A player who has not connected yet.</summary>
    public HeadlessClient Add(ModelPlayerState player, Func<ILightSocket>? createSocket = null)
    {
        var client = new HeadlessClient(World, new GameInfo { port = ServerBattle.Port, matchType = "TeamFight" }, player, createSocket ?? Server.Network.CreateSocket);
        client.Get<ErrorHandler>().OnErrorProcessStarted += (_, args) => Server.Errors.Add(args.Exception);
        _clients.Add(client);
        return client;
    }

    /// <summary>A player who stands on the arena and can act.</summary>
    public HeadlessClient Join(int playerID, TeamNumber team)
    {
        var client = Add(Server.Announce(playerID, team));
        for (var end = Server.Clock.Now + 15; !client.IsPlaying;)
        {
            if (Server.Clock.Now > end)
                throw new TimeoutException($"Player {playerID} did not get into the battle. {string.Join("; ", Server.Errors)}");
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

    /// <summary>The server's own truth about a player.</summary>
    public ControllerCharacter Find(HeadlessClient client) => (ControllerCharacter)Server.Get<ManagerControllerCharacters>().Controllers[client.Character!.ID];

    /// <summary>One step of the server, and the frames that the players have meanwhile.</summary>
    public void Step()
    {
        for (; _nextFrame < _nextServerStep; _nextFrame += Frame)
        {
            Server.Clock.WaitUntil(_nextFrame);
            World.Step(Frame);
            Framed?.Invoke();
        }
        Server.Clock.WaitUntil(_nextServerStep);
        Server.World.Step(World.FixedStep);
        _nextServerStep += World.FixedStep;
    }

    public void Run(double seconds)
    {
        for (var end = Server.Clock.Now + seconds; Server.Clock.Now < end;)
            Step();
    }

    public void Dispose()
    {
        foreach (var client in _clients)
            client.Dispose();
        World.Dispose();
        Server.Dispose();
    }
}
