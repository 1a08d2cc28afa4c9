using Client.Views;
using Game.Sound;
using MiniFsm;

namespace Client;

/// <summary>The scene between matches. It shows either the hub or the matchmaking dialog, and the popups over both.</summary>
public class SceneLobby : AbstractSceneManager
{
    const string Playlist = "LobbyPlaylist";
    const string SoundGroupPath = "Sound/LobbySoundGroup";

    ManagerContextLobby? _context;
    Fsm? _fsm;
    bool _isOutdated;

    public enum States
    {
        None = 0,
        Lobby = 1,
        MatchMaking = 2,
    }

    public override string SceneName => Constants.Scenes.SCENE_LOBBY;

    /// <summary>The lobby's container; null outside the lobby.</summary>
    public Container? Context => _context?.Context;

    /// <summary>The group is empty so far: the interface's sounds are always loaded.</summary>
    public static void Register(Library library) => library.AddTemplate(SoundGroupPath, group => group.Add<SoundGroupContainer>());

    /// <summary>
    /// Loads the lobby anew after the player's state, which its screens and services watch, was replaced. A search for a match goes on, and
    /// the lobby is loaded when the player cancels it.
    /// </summary>
    public void Reload()
    {
        _isOutdated = _fsm?.CurrentStateName == nameof(States.MatchMaking);
        if (!_isOutdated)
            LoadAnew();
    }

    protected override void CustomInit()
    {
        _isOutdated = false;
        _context = new(Container);
        _context.Initialize();
        var context = _context.Context;
        var sounds = context.Resolve<SoundManager>();
        sounds.AddSoundGroup(
            Constants.Sounds.CONTEXT_LOBBY,
            context.Resolve<World>().Resources.Require<SoundGroupContainer>(SoundGroupPath).Group
        );

        var controllers = context.Resolve<IManagerLogicController>();
        var matchMaker = ControllerAggregator.CreateInnerController<LogicControllerMatchMakerDialog>(controllers);
        var lobby = ControllerAggregator.CreateInnerController<LogicControllerLobby>(controllers);
        ControllerAggregator.CreateInnerController<LogicControllerDevelop>(controllers).Initialize();
        sounds.PlayMusic(Playlist);
        var popups = ControllerAggregator.CreateInnerController<LogicControllerPopups>(controllers);

        _fsm = ProcessAggregator.GetFsm();
        _fsm.RegisterState(States.Lobby, context.Make<StateLobby>(lobby));
        _fsm.RegisterState(States.MatchMaking, new StateMatchMaking(this, matchMaker));
        _fsm.Launch(States.Lobby);
        popups.Initialize();
        context.Resolve<AnalyticsLobby>().ReportEntry();
    }

    protected override void CustomUninit()
    {
        LoggerLobby.LogInfo($"{nameof(SceneLobby)}. Uninit complete");
        var sounds = Container.Resolve<SoundManager>();
        ReportFailureOf(sounds.StopMusic);
        // The current state ends first, while the services of its controller still exist.
        ReportFailureOf(() => _fsm?.Stop());
        ReportFailureOf(ControllerAggregator.Dispose);
        ReportFailureOf(() => _context?.Dispose());
        _context = null;
        ReportFailureOf(() => sounds.ResolveAllSoundGroupsByContext(Constants.Sounds.CONTEXT_LOBBY));
    }

    void LoadAnew()
    {
        // At once, or a search that was just canceled could join the queue again before it ends.
        Uninit();
        Container.Resolve<SceneSwitcher>().Run(Container.Make<TryGoToLobbyTask>());
    }

    sealed class StateLobby(LogicControllerLobby lobby, LogicCameraLobby camera, AnalyticsLobby analytics) : FsmBaseState
    {
        protected override void CustomEnter()
        {
            lobby.Initialize();
            camera.WatchDollyTrack();
            SubscribeAggregator.ListenEvent(lobby.IntentStartMatchMaking, HandleStartMatchMaking);
            LoggerLobby.LogInfo($"{nameof(StateLobby)}. Init complete");
        }

        protected override IEnumerator? CustomExecute() => null;

        protected override void CustomExit() => lobby.Dispose();

        void HandleStartMatchMaking(object sender, GameEventArgs args)
        {
            analytics.LobbyClickToMmButton();
            ChangeState(States.MatchMaking);
        }
    }

    sealed class StateMatchMaking(SceneLobby scene, LogicControllerMatchMakerDialog matchMaker) : FsmBaseState
    {
        protected override void CustomEnter()
        {
            SubscribeAggregator.ListenEvent(matchMaker.OnMatchFound, (_, _) => ChangeState(States.Lobby));
            SubscribeAggregator.ListenEvent(matchMaker.OnMatchMakingCanceled, HandleCancel);
            matchMaker.Initialize();
        }

        protected override IEnumerator? CustomExecute() => null;

        protected override void CustomExit() => matchMaker.Dispose();

        void HandleCancel(object sender, GameEventArgs args)
        {
            if (scene._isOutdated)
                scene.LoadAnew();
            else
                ChangeState(States.Lobby);
        }
    }
}
