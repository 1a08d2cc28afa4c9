using MiniFsm;
using NotEngineApplication.Network.UDP;

namespace MasterServer;

/// <summary>The life of a game server: it registers, waits for a match, runs that one match and quits.</summary>
public class LogicControllerApplicationPeer(
    Container container,
    ManagerApplicationBase application,
    IUDPServer udpServer,
    ISharedLogicsHolder sharedLogics,
    World world
) : AbstractLogicControllerApplication(container), IErrorHandler
{
    /// <summary>A game server that has not got a match for so long quits, to be replaced by a fresh process.</summary>
    const double ForceRestartSeconds = 3600;

    /// <summary>Game servers that were started together quit one by one within this time, so that some of them are always free.</summary>
    const float RestartSpreadSeconds = 300;

    Fsm _fsm = null!;
    StateRunGame? _runGame;

    public TypePeerState State => Enum.TryParse<TypePeerState>(_fsm.CurrentStateName, out var state) ? state : TypePeerState.None;

    /// <summary>Null until a match has been loaded.</summary>
    public IBattleManager? Battle => _runGame?.Battle;

    /// <summary>A failure in any state ends the process.</summary>
    public void Process(Exception exception) => application.Fail(exception);

    protected override void CustomInit()
    {
        base.CustomInit();
        LoggerApplication.LogDebug("LogicControllerApplicationPeer CustomInit");
        var sessionRecover = ControllerAggregator.AddInnerController(Container.Make<LogicControllerPeerSessionRecover>());
        sessionRecover.ListenForRestartOrder();
        _runGame = Container.Make<StateRunGame>();
        _fsm = ProcessAggregator!.GetFsm(this);
        _fsm.RegisterState(TypePeerState.RegisterPeer, Container.Make<StateRegisterPeer>(sessionRecover));
        _fsm.RegisterState(TypePeerState.ReadyToStart, Container.Make<StateReadyToStart>());
        _fsm.RegisterState(TypePeerState.RunGame, _runGame);
        _fsm.RegisterState(TypePeerState.ShutdownPeer, Container.Make<StateShutdownPeer>());
        _fsm.Launch(TypePeerState.RegisterPeer);
        ProcessAggregator.RegisterIEnumerateProcessor(Watchdog());
    }

    /// <summary>The battle outlives its state, because it ticks the UDP server until the last client is disconnected.</summary>
    protected override void CustomUninit()
    {
        Battle?.Dispose();
        udpServer.StopServer();
    }

    IEnumerator Watchdog()
    {
        while (true)
        {
            yield return new CoroutineSystemWaitForSeconds(ForceRestartSeconds + world.Host.Random.Float(0, RestartSpreadSeconds));
            if (State == TypePeerState.RunGame)
                continue;
            // The master must not give it a match any more. Before its registration it gets none.
            if (State == TypePeerState.ReadyToStart)
                sharedLogics.ReportState(TypePeerState.ShutdownPeer);
            _fsm.LaunchState(TypePeerState.ShutdownPeer);
        }
    }
}
