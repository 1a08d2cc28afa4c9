using Game.Client;
using Tests.Servers;

namespace Tests.Flow;

/// <summary>The whole client beside the servers of a <see cref="ServerRig"/>, stepped with them and played through a fed mouse.</summary>
public sealed class PlayedGame : IAnalyticsProvider
{
    static readonly Library _library = OpenLibrary();

    readonly ServerRig _rig;
    readonly RunningRole _role;
    ManagerApplicationClient _application = null!;

    /// <param name="user">Names the player's folder. The same name is the same device.</param>
    /// <param name="clock">The device's clock, if it is wrong.</param>
    public PlayedGame(
        ServerRig rig,
        int balancerPort,
        string user = "client",
        bool hasConsented = true,
        bool isAskedForName = false,
        Clock? clock = null
    )
    {
        _rig = rig;
        LocalBalancer.Use(rig.FoldersOf(user).User, balancerPort);
        _role = rig.Start(
            user,
            world =>
            {
                if (hasConsented)
                    world.Host.Preferences.Set(DoAcceptGDPR.AcceptedKey, 1);
                if (!isAskedForName)
                    world.Host.Preferences.Set(LogicControllerNickNameChange.OpenDialogPrefsKey, 1);
                return _application = new(world) { AnalyticsProvider = this };
            },
            _library,
            clock
        );
        Assert.Null(_role.Failure);
    }

    public World World => _role.World;

    /// <summary>The analytics events so far, each with a copy of its data.</summary>
    public List<(string Key, Dictionary<string, object?> Data)> Events { get; } = [];

    public ModelPlayerState Player => Get<IModelPlayerState>().PlayerState;
    public AbstractSceneManager? Scene => Get<SceneSwitcher>().CurrentActiveScene;
    public bool IsInLobby => Scene is SceneLobby && IsOpen(GUIMap.ViewLobbyScreen) && !Get<SceneSwitcher>().IsSwitching;

    ScreenLabels Labels => new(World, Get<ManagerLocalization>());

    /// <summary>Starts a master, a balancer and a client, and returns when the lobby stands.</summary>
    public static PlayedGame EnterLobby(ServerRig rig)
    {
        rig.StartMaster();
        var game = new PlayedGame(rig, rig.StartBalancer());
        game.WaitForLobby();
        return game;
    }

    public T Get<T>()
        where T : class => _role.Get<T>();

    public bool IsOpen(ViewDescription view) => Get<GUIManager>().History.Any(screen => screen.ViewDescription == view);

    /// <summary>Whether a label shows the translation of a key, or else this text.</summary>
    public bool Shows(string text) => Labels.Shows(text);

    /// <summary>The values of one field in all events of a key.</summary>
    public List<object?> Reported(string eventKey, string field = "step") =>
        [.. Events.Where(sent => sent.Key == eventKey).Select(sent => sent.Data.GetValueOrDefault(field))];

    /// <summary>No time passes, so nothing can time out.</summary>
    public void WaitForLobby() => _rig.Until(() => IsInLobby, "the lobby");

    /// <summary>Lets time pass, but not while a scene loads, and slowly while a connection is being made on another thread.</summary>
    public void RunUntil(Func<bool> isSo, double limitSeconds = 600) =>
        _rig.RunUntil(
            () =>
            {
                _rig.Until(() => !World.IsLoading);
                if (!Get<INetClient>().IsConnected)
                    Thread.Sleep(1);
                return isSo();
            },
            limitSeconds
        );

    /// <summary>Executes one of the player's commands and returns the master's result.</summary>
    public ExecutionResult Execute<TCommand>(SharedArgsMessage args)
        where TCommand : ISharedCommand
    {
        var result = Get<IManagerSharedLogicClient>().ExecuteCommand<TCommand>(args);
        _rig.Until(() => result.GetResult() != ExecutionResult.ExecuteInProgress, "the master's confirmation");
        return result.GetResult();
    }

    /// <summary>Clicks on the foremost label that <see cref="Shows"/> the text. The clock stands still.</summary>
    public void Click(string text) => Labels.Click(text);

    /// <summary>Clicks on the foremost image that shows a picture of the content, such as "lobby/back". The clock stands still.</summary>
    public void ClickPicture(string picture)
    {
        World.Step(0);
        List<Image> images = [];
        World.FindAll(images);
        var sprite = World.Resources.Load<Sprite>("pictures/" + picture)!;
        Click(images.Last(image => image.Sprite == sprite));
    }

    public void Click(Component piece) => Labels.Click(piece);

    /// <summary>Presses a key for one frame. The clock stands still.</summary>
    public void Press(Key key)
    {
        foreach (var isDown in new[] { true, false })
        {
            World.Input.Feed.Set(key, isDown);
            World.Step(0);
        }
    }

    /// <summary>Closes the window.</summary>
    public void End()
    {
        _application.WaitForConfirmations(() => _rig.Run(World.FixedStep));
        _role.End();
    }

    void IAnalyticsProvider.SendEvent(string eventKey, Dictionary<string, object?> data) => Events.Add((eventKey, new(data)));

    void IAnalyticsProvider.SendCrash(string error, string stackTrace) { }

    static Library OpenLibrary()
    {
        var library = Role.OpenLibrary(Library.FindContentFolder()!);
        ManagerApplicationClient.Register(library);
        return library;
    }
}
