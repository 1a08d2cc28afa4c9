/*
 * Runs one match on the client, from the built battle to the return to the lobby. CustomInit
 * creates the client battle, starts its network logic and then adds the battle menu; most other
 * methods reach the battle's objects through FromBattle, so they depend on that battle. The menu,
 * the player input and the error dialog after a lost connection all end in ToLobby, which starts
 * the task that leaves. CustomUninit takes everything down, including a server battle that was
 * handed in by the constructor.
 */
using Client.Views;
using Game.Sound;
using NotEngineApplication.Network.UDP;

namespace Client;

/// <summary>
/// The start time is passed on to the battle's global game data. The game info supplies the scene
/// name and the battle's settings, and its isHost decides whether the scene stops the local server
/// at the end.
/// </summary>
public record SceneGameLoadContext(DateTime StartLoadingTime, GameInfo CurrentGameInfo);

/// <summary>The scene of a match: builds the client's battle, watches its connection and leads back to the lobby.</summary>
public class SceneGame(SceneGameLoadContext loadContext, IBattleManager? serverBattleManager) : AbstractSceneManager
{
    const string Playlist = "GamePlaylist";

    GuiControllerErrorDialog? _errorDialog;
    LogicControllerBattleMenu? _menu;
    /// <summary>
    /// Never reset, so one scene starts at most one leave task, however many of the menu, the input
    /// and the dialog ask for it.
    /// </summary>
    bool _isLeaving;

    public override string SceneName => loadContext.CurrentGameInfo.mapName;
    public IBattleManager? ClientBattleManager { get; private set; }

    /// <summary>The locally hosted server battle; null unless this client is the host.</summary>
    public IBattleManager? ServerBattleManager { get; private set; } = serverBattleManager;

    /// <summary>Leaves the match. Only the first request counts.</summary>
    public void ToLobby()
    {
        if (_isLeaving)
            return;
        _isLeaving = true;
        // The global game data lives in the battle's container, not in the application's, so it is
        // handed to the task explicitly. This has to happen while the client battle still exists.
        Container.Resolve<SceneSwitcher>().Run(Container.Make<LeaveGameToLobbyTask>(FromBattle<ManagerNetworkModelGlobalGameData>()));
    }

    /// <summary>Leaves the game server for good, but not the scene.</summary>
    public void Disconnect()
    {
        // Null until CustomInit has created the battle and again after CustomUninit, so a call
        // outside the match does nothing.
        if (ClientBattleManager is null)
            return;
        FromBattle<ClientLogicNetwork>().Shutdown();
        Container.Resolve<IUDPClient>().Disconnect();
    }

    /// <inheritdoc cref="LogicControllerBattleMenu.AskToLeave"/>
    public bool AskToLeave() => _menu?.AskToLeave() ?? false;

    /// <summary>Switches touch, keyboard and mouse input on or off, as the battle menu does.</summary>
    public void ChangeEnabledInput(bool isEnabled) => FromBattle<ModelClientInputActions>().EnabledInput.Value = isEnabled;

    protected override void CustomInit()
    {
        var analytics = Container.Resolve<IAnalyticsManager>();
        analytics.SendEvent(Constants.Analytics.SCENE_GAME_START_INIT, analytics.GetDataContainer);
        Container.Resolve<SoundManager>().PlayMusic(Playlist);

        // Comes before every FromBattle call below, since they all resolve from this battle's
        // container.
        ClientBattleManager = MatchBuilder.CreateClientBattleManager(Container, loadContext.CurrentGameInfo);
        ClientBattleManager.Initialize();
        FromBattle<ManagerNetworkModelGlobalGameData>().ClientTimeStartTransitionToGame.Value = loadContext.StartLoadingTime;

        var network = FromBattle<ClientLogicNetwork>();
        // Subscribed before Start, so that a crash raised during the start is heard too.
        SubscribeAggregator.ListenEvent(network.OnCrashNetwork, HandleNetworkCrash);
        network.Start();
        ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(() => ShowSilence(network.IsServerSilent)));

        // The controller aggregator owns the menu and is disposed after CustomUninit has run. That
        // is why CustomUninit only drops its reference.
        _menu = ControllerAggregator.AddInnerController(
            Container.Make<LogicControllerBattleMenu>(FromBattle<ModelClientInputActions>(), FromBattle<ManagerNetworkModelMatchResult>())
        );
        _menu.Initialize();
        SubscribeAggregator.ListenEvent(_menu.IntentLeave, (_, _) => ToLobby());
        SubscribeAggregator.ListenEvent(FromBattle<ManagerPlayerInput>().OnLeaveGame, (_, _) => ToLobby());
        LoggerApplication.LogInfo($"{nameof(SceneGame)}. Init complete");
        analytics.SendEvent(Constants.Analytics.SCENE_GAME_END_INIT, analytics.GetDataContainer);
    }

    /// <summary>
    /// May follow a CustomInit that stopped half-way, so the battles, the dialog and the menu may
    /// still be null here. Steps run separately through ReportFailureOf, so a failing Dispose does
    /// not keep the connection or the server open.
    /// </summary>
    protected override void CustomUninit()
    {
        var sounds = Container.Resolve<SoundManager>();
        ReportFailureOf(sounds.StopMusic);
        ReportFailureOf(() => ShowSilence(false));
        ReportFailureOf(() => _errorDialog?.Close());
        _errorDialog = null;
        _menu = null;
        ReportFailureOf(() => sounds.ResolveAllSoundGroupsByContext(Constants.Sounds.CONTEXT_GAME));

        ReportFailureOf(() => ClientBattleManager?.Dispose());
        ClientBattleManager = null;
        ReportFailureOf(() => ServerBattleManager?.Dispose());
        ServerBattleManager = null;

        ReportFailureOf(Container.Resolve<IUDPClient>().StopClient);
        // The task that started the server gives up its server battle when it creates this scene,
        // and from then on no longer stops the server. Stopping it is therefore up to the scene.
        if (loadContext.CurrentGameInfo.isHost)
            ReportFailureOf(Container.Resolve<IUDPServer>().StopServer);
        LoggerApplication.LogInfo($"{nameof(SceneGame)}. Uninit complete");
    }

    /// <summary>
    /// Valid only while ClientBattleManager is set, between its creation in CustomInit and its
    /// disposal in CustomUninit.
    /// </summary>
    T FromBattle<T>()
        where T : class => ClientBattleManager!.Container.Resolve<T>();

    void ShowSilence(bool isSilent)
    {
        var widget = Container.Resolve<ManagerNetworkWidget>();
        if (isSilent)
            widget.Show(this);
        else
            widget.Hide(this);
    }

    /// <summary>There is no way back from a lost connection: the dialog's only action leaves the match.</summary>
    void HandleNetworkCrash(object sender, GameEventArgs args)
    {
        // The field stays set until CustomUninit, so further crash events neither dispatch the
        // disconnect again nor open a second dialog.
        if (_errorDialog is not null)
            return;
        FromBattle<ManagerNetworkModelGlobalGameData>().OnCriticalDisconnectGameServer.Dispatch(this, GameEventArgs.Empty);
        LoggerClientCommon.LogInfo($"{typeof(SceneGame).FullName}. Network crush.");

        _errorDialog = GuiControllerErrorDialog.OpenOfGameServer(Container.Resolve<GUIManager>(), Container.Resolve<ManagerLocalization>());
        SubscribeAggregator.ListenEvent(_errorDialog.IntentAction, (_, _) => ToLobby());
    }
}
