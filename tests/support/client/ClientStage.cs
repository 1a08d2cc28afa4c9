using Core.ErrorHandling;
using Game.DevTools;
using Tests.Net;
using Tests.Simulation;

namespace Tests.ClientMatch;

/// <summary>
/// The whole client in a world without a window, stepped by hand and played through fed keys, mouse and fingers. It joins a match
/// on a server of its own world, or hosts one with bots. Disposing it fails if anything was reported as an error.
/// </summary>
public sealed class ClientStage : IDisposable
{
    public const int PlayerID = 1;

    readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("crossfray-client");
    readonly ServerBattle? _server;
    readonly ManualClock _clock;
    double _nextServerStep;

    ClientStage(ServerBattle? server, IScreen? screen, int seed = 1)
    {
        _server = server;
        _clock = server?.Clock ?? new();
        _nextServerStep = _clock.Now;
        Network = server?.Network ?? new(_clock);
        World = new(
            new Host
            {
                Clock = _clock,
                Library = Library,
                Random = new((ulong)seed),
                Screen = screen ?? new NoScreen(),
                Folders = new(Path.Combine(_folder.FullName, "data"), _folder.FullName),
            }
        );
        Application = new(World) { CreateSocket = Network.CreateSocket };
        Application.Initialize();
        if (Application.Failure is { } failure)
            throw new InvalidOperationException("The client did not start.", failure);
        Application.Container.Resolve<ErrorHandler>().OnErrorProcessStarted += (_, args) => Errors.Add(args.Exception);
        Matches = new(Application.Container);
    }

    /// <summary>All content and templates of the client. Tests share it, since reading the models takes long.</summary>
    public static Library Library { get; } = OpenLibrary();

    public World World { get; }
    public ManagerApplicationClient Application { get; }
    public LossyNetwork Network { get; }

    /// <summary>The player, the scene switcher, and the way into a hosted match.</summary>
    public LocalMatches Matches { get; }

    public List<Exception> Errors { get; } = [];
    public double FrameSeconds { get; set; } = 1 / 60.0;
    public InputFeed Feed => World.Input.Feed;
    public GUIManager Gui => Application.Container.Resolve<GUIManager>();

    /// <summary>Only after <see cref="Join"/>.</summary>
    public ServerBattle Server => _server!;

    /// <summary>Null outside a match.</summary>
    public SceneGame? Scene => Matches.Switcher.CurrentActiveScene is SceneGame { ClientBattleManager: not null } scene ? scene : null;

    /// <summary>The own character as the client knows it; null without one.</summary>
    public ModelCharacter? Character =>
        Get<ManagerClientRoles>().MyRole.Value is { HasCharacter: true } role
            ? Get<ManagerNetworkModelsCharacters>().Models.GetSafe(role.ControlledCharacterID.Value)
            : null;

    /// <summary>The player's character on the server.</summary>
    public ControllerCharacter ServerCharacter => GetOfServer<ManagerControllerRoles>().GetRoleByPlayerID(PlayerID)!.Character.Value!;

    /// <summary>A client that shows the set-up screen.</summary>
    public static ClientStage Open(IScreen? screen = null) => new(null, screen);

    /// <summary>A client in a match on a separate server, in the first team. <see cref="Play"/> gives it a character.</summary>
    public static ClientStage Join(
        string mode = Constants.Matches.TEAM_FIGHT,
        Action<DefinitionHolderScene>? changeRules = null,
        IScreen? screen = null,
        string? map = null,
        int seed = 1
    )
    {
        var match = new GameInfo { matchType = mode };
        match.mapName = map ?? match.mapName;
        if (mode == Constants.Matches.ZOMBIE_ESCAPE)
        {
            match.mapName = GuiControllerDevelopMatchConfig.ZombieEscapeMap;
            match.customParams[Constants.GameInfoParams.mapSeed] = "1";
            match.customParams[Constants.GameInfoParams.prepareMatchDuration] = "2";
        }
        var stage = new ClientStage(new(seed, match, changeRules), screen, seed);
        stage.Matches.PlayerState = stage.Server.Announce(PlayerID, TeamNumber.First);
        stage.Matches.Enter(match);
        stage.WaitForRole();
        return stage;
    }

    /// <summary>Hosts a match and fills it with bots.</summary>
    public void Host(string mode = Constants.Matches.TEAM_FIGHT, string? map = null, int players = 10)
    {
        Matches.Host(mode, map, players);
        WaitForRole();
    }

    /// <summary>Asks for a character as the start button does, and waits until the player has one.</summary>
    public void Play()
    {
        var nextRequest = 0.0;
        RunUntil(() =>
        {
            if (_clock.Now >= nextRequest)
            {
                nextRequest = _clock.Now + 0.5;
                Get<ManagerPlayerInput>().SendStartBattle();
            }
            return Character is not null;
        });
    }

    /// <summary>A service of the client's battle.</summary>
    public T Get<T>()
        where T : class => Scene!.ClientBattleManager!.Container.Resolve<T>();

    /// <summary>A service of the server's battle, wherever it runs.</summary>
    public T GetOfServer<T>()
        where T : class => (_server?.Battle ?? Scene!.ServerBattleManager!).Container.Resolve<T>();

    /// <summary>One frame of the client, and the steps of the server that fall before it.</summary>
    public void Step()
    {
        var end = _clock.Now + FrameSeconds;
        for (; _server is not null && _nextServerStep <= end; _nextServerStep += World.FixedStep)
        {
            _clock.WaitUntil(_nextServerStep);
            _server.World.Step(World.FixedStep);
        }
        _clock.WaitUntil(end);
        World.Step(FrameSeconds);
    }

    public void Run(double seconds)
    {
        for (var end = _clock.Now + seconds; _clock.Now < end; )
            Step();
    }

    /// <param name="seconds">Of the manual clock.</param>
    public void RunUntil(
        Func<bool> holds,
        double seconds = 30,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(holds))] string what = ""
    )
    {
        for (var end = _clock.Now + seconds; !holds(); Step())
        {
            // A scene is read on another thread, whose time the manual clock must not count.
            while (World.IsLoading)
                World.Step(0);
            if (_clock.Now > end)
                throw new TimeoutException($"Waited in vain for {what}. {string.Join('\n', Errors.Take(3))}");
        }
    }

    /// <summary>Presses a key or mouse button for one frame.</summary>
    public void Press(Key key)
    {
        Feed.Set(key, true);
        Step();
        Feed.Set(key, false);
        Step();
    }

    public bool IsOpen(ViewDescription view) => Gui.History.Any(screen => screen.ViewDescription == view);

    /// <summary>Clicks with the mouse on the foremost label that shows the translation of a text key.</summary>
    public void Click(string textKey)
    {
        var text = Application.Container.Resolve<ManagerLocalization>().GetTranslate(textKey);
        List<Label> labels = [];
        World.FindAll(labels);
        var label =
            labels.FindLast(label => label.Text.Equals(text, StringComparison.OrdinalIgnoreCase))
            ?? throw new ArgumentException($"No screen says \"{text}\".");
        Feed.MoveMouse(label.Rectangle.ToWorld(new Vector3(label.Rectangle.Area.Center, 0)).AsVector2());
        Press(Key.MouseLeft);
    }

    public void Dispose()
    {
        Matches.Dispose();
        Application.Dispose();
        World.Dispose();
        _folder.Delete(recursive: true);
        _server?.Dispose();
        if (Errors.Count > 0)
            throw new AggregateException(Errors.Take(5));
    }

    static Library OpenLibrary()
    {
        var library = Role.OpenLibrary(Library.FindContentFolder()!);
        ManagerApplicationClient.Register(library);
        Gallery.Register(library);
        return library;
    }

    void WaitForRole()
    {
        RunUntil(() => Scene is not null);
        // The mesh is baked on another thread; bots must have it at the same moment of every run.
        GetOfServer<ManagerNavigation>().Baking.Wait();
        RunUntil(() => Get<ManagerClientRoles>().MyRole.Value is not null);
    }
}
