using App.Network;
using Game.Core.Shared;
using MasterServer;
using NotEngineApplication.Network.UDP;
using Keys = Game.Core.Constants.Analytics.EventKeys;

namespace Client;

/// <summary>
/// Ends the current scene, connects to the game server and enters the match; in host mode it first starts that server itself. If
/// any of it fails, the player is back where he came from.
/// </summary>
public class TryGoToGameTask(
    SceneSwitcher switcher,
    ManagerLoadingScreen loadingScreen,
    IUDPClient client,
    IAnalyticsManager analytics,
    Container container,
    World world,
    IErrorHandler errorHandler
) : SceneSwitchTask(switcher, loadingScreen, LockSource.TryToGame)
{
    const double ConnectSeconds = 10;

    GameInfo _gameInfo = null!;
    DateTime _startLoadingTime;

    /// <summary>Only in host mode, and only until the game scene has taken it over.</summary>
    IBattleManager? _serverBattle;

    /// <summary>Null until the match has been entered.</summary>
    public SceneGame? Scene { get; private set; }

    /// <summary>The match was not entered because its game server did not answer.</summary>
    public bool IsServerUnreachable { get; private set; }

    /// <summary>The match was not entered because of an error, which has been reported.</summary>
    public bool HasFailed { get; private set; }

    public TryGoToGameTask SetContent(GameInfo gameInfo)
    {
        _gameInfo = gameInfo;
        return this;
    }

    protected override void Enter()
    {
        analytics.Send(
            Constants.Analytics.LOAD_GAME_START,
            (Keys.IP, _gameInfo.ip),
            (Keys.PORT, _gameInfo.port),
            (Keys.MAP, _gameInfo.mapName),
            (Keys.IS_HOST, _gameInfo.isHost),
            (Keys.GAME_MODE, _gameInfo.matchType)
        );
        _startLoadingTime = world.Clock.Local;
        base.Enter();
    }

    protected override void Exit()
    {
        // The task may be stopped half-way, when the application ends.
        StopHosting();
        base.Exit();
    }

    protected override IEnumerator Execute()
    {
        var previous = Switcher.CurrentActiveScene;
        var loadedBefore = Switcher.LoadedSceneName;
        for (var entry = EnterGame(previous); TryAdvance(entry); )
            yield return null;
        if (Scene is not null)
            yield break;

        client.StopClient();
        StopHosting();
        if (Switcher.CurrentActiveScene != previous)
        {
            Switcher.CurrentActiveScene!.Uninit();
            Switcher.CurrentActiveScene = previous;
        }
        if (previous is null)
            yield break;
        if (Switcher.LoadedSceneName != loadedBefore)
            for (var load = Switcher.ChangeEngineScene(previous.SceneName); load.MoveNext(); )
                yield return null;
        previous.Init();
    }

    bool TryAdvance(IEnumerator routine)
    {
        try
        {
            return routine.MoveNext();
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
            HasFailed = true;
            return false;
        }
    }

    IEnumerator EnterGame(AbstractSceneManager? previous)
    {
        if (previous is not null)
        {
            previous.Uninit();
            analytics.Send(Constants.Analytics.LOAD_GAME_DEACTIVATE_SCENE, (Keys.SCENE, previous.SceneName));
        }

        if (_gameInfo.isHost)
        {
            for (var load = LoadMap(); load.MoveNext(); )
                yield return null;
            StartHosting();
        }

        client.CreateClient(_gameInfo.ip, _gameInfo.port);
        var connection = client.Connect();
        var deadline = world.RealTime + ConnectSeconds;
        while (connection.State == ConnectionProcessState.ConnectedProcess && world.RealTime <= deadline)
            yield return null;
        if (connection.State != ConnectionProcessState.Completed)
        {
            ReportFailure(connection);
            yield break;
        }

        if (_serverBattle is not null)
            _serverBattle.Start();
        else
            for (var load = LoadMap(); load.MoveNext(); )
                yield return null;

        var scene = new SceneGame(new(_startLoadingTime, _gameInfo), _serverBattle);
        _serverBattle = null;
        Activate(scene);
        Scene = scene;
        LoggerApplication.LogWarning("try to game end");
    }

    IEnumerator LoadMap()
    {
        for (var load = Switcher.ChangeEngineScene(_gameInfo.mapName); load.MoveNext(); )
            yield return null;
        // The loading screen hides this pause; in the fight it would be felt.
        GC.Collect();
    }

    void StartHosting()
    {
        _serverBattle = MatchBuilder.CreateServerBattleManager(container, _gameInfo);
        _serverBattle.Container.Given(new ManagerLocalHostPeerToMasterLinker(container.Resolve<IModelPlayerState>().PlayerState)).AsAll();
        _serverBattle.Container.Given<ISharedLogicsHolder>(new ClientLocalHostSharedLogicHolder());
        _serverBattle.Initialize();
        container.Resolve<IUDPServer>().StartServer(_gameInfo.port);
    }

    void StopHosting()
    {
        if (_serverBattle is null)
            return;
        _serverBattle.Dispose();
        _serverBattle = null;
        container.Resolve<IUDPServer>().StopServer();
    }

    void ReportFailure(IConnectionProcess connection)
    {
        IsServerUnreachable = true;
        var isRefused = connection.State == ConnectionProcessState.Failed;
        analytics.Send(Constants.Analytics.ERROR_LOAD_GAME, (Keys.TYPE, isRefused ? $"error: {connection.Reason}" : "innerTimeout"));
        LoggerApplication.LogError($"{nameof(TryGoToGameTask)}. Can not join to game. Error: {connection.Reason}");
    }
}
