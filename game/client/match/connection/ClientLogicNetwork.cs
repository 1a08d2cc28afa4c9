using App.Network;
using Client;
using Game.Battle.Net;
using MiniFsm;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Connects to the game server, applies its snapshots and reconnects after a lost connection.</summary>
public partial class ClientLogicNetwork : IInitializable, IDisposable
{
    public const string INITIAL_STATE = "initialState";
    public const string CONNECTED_STATE = "connectedState";
    public const string SHUT_DOWN_STATE = "shootDownState";
    public const string RECONNECT_STATE = "reconnectState";

    const int MIN_ATTEMPTS = 3;

    /// <summary>The period in seconds during which another connection attempt is always allowed.</summary>
    const double MIN_CONNECT_SECONDS = 12;

    const double TIME_BETWEEN_ATTEMPTS = 0.5;
    const double SILENT_SECONDS = 2;

    [Inject]
    readonly IUDPClient _client = null!;

    [Inject]
    readonly ClientAggregatorManagersNetworkModels _models = null!;

    [Inject]
    readonly ManagerClientGameTicks _managerTicks = null!;

    [Inject]
    readonly ManagerMatchPlayerStateContainer _managerMatchPlayerStateContainer = null!;

    [Inject]
    readonly ManagerPlayerInput _playerInputManager = null!;

    [Inject]
    readonly ManagerInterpolation _managerInterpolation = null!;

    [Inject]
    readonly ManagerPrediction _managerPrediction = null!;

    [Inject]
    readonly ManagerClientServerTickUpdater _serverTicks = null!;

    [Inject]
    readonly ManagerClientTimeSynchronization _clientTimeSynchronization = null!;

    [Inject]
    readonly IShortDefinitionClientManager _clientShortDefinitionManager = null!;

    [Inject]
    readonly ManagerSystemEvents _systemEvents = null!;

    [Inject]
    readonly IAnalyticsManager _analyticsManager = null!;

    [Inject]
    readonly GameNetworkConfig _networkConfig = null!;

    [Inject]
    readonly Container _container = null!;

    [Inject]
    readonly ICoroutineManager _coroutineManager = null!;

    [Inject]
    readonly IErrorHandler _errorHandler = null!;

    [Inject]
    readonly Clock _clock = null!;

    [Inject]
    readonly World _world = null!;

    bool _crashNetworkMode = true;
    bool _isStarted;

    /// <summary>When the last snapshot was applied; infinite while none is expected.</summary>
    double _lastSnapshotTime = double.PositiveInfinity;

    Fsm? _fsm;
    MessageGameServerIdentificationResult? _identificationResult;

    /// <summary>The connection was not made, or was lost and could not be restored.</summary>
    public GameEvent<GameEventArgs> OnCrashNetwork { get; } = new();

    /// <summary>True once the match is over or has been left for good; a lost connection is then not restored.</summary>
    public NotifierProperty<bool> IsShutdown { get; } = new();

    public bool IsConnected => _fsm?.CurrentStateName == CONNECTED_STATE;

    /// <summary>True while the battle stands still on the screen because snapshots that are still expected do not come.</summary>
    public bool IsServerSilent => _crashNetworkMode && !IsShutdown.Value && _clock.Now - _lastSnapshotTime > SILENT_SECONDS;

    public void Initialize()
    {
        IsShutdown.Value = false;
        _client.RegisterNetworkHandler(NetMsgType.IdentificationResult, HandleIdentificationResult);
        _fsm = new(_coroutineManager, _errorHandler);
        _fsm.RegisterState(INITIAL_STATE, new InitialState(this));
        _fsm.RegisterState(CONNECTED_STATE, new ConnectedState(this));
        _fsm.RegisterState(SHUT_DOWN_STATE, new ShutdownState(this));
        _fsm.RegisterState(RECONNECT_STATE, new ReconnectState(this));
        _fsm.Launch(INITIAL_STATE);
    }

    public void Dispose()
    {
        _client.UnregisterNetworkHandler(NetMsgType.IdentificationResult, HandleIdentificationResult);
        _fsm?.Stop();
        _fsm = null;
    }

    /// <summary>Allows connecting. Call it when the battle has loaded.</summary>
    public void Start() => _isStarted = true;

    public void Shutdown() => IsShutdown.Value = true;

    /// <summary>Sets whether a lost connection is reported.</summary>
    public void ChangeNetworkCrashMode(bool crash) => _crashNetworkMode = crash;

    public void DispatchNetworkCrash()
    {
        _lastSnapshotTime = double.PositiveInfinity;
        if (_crashNetworkMode)
            OnCrashNetwork.Dispatch(this, GameEventArgs.Empty);
    }

    /// <summary>Connects, identifies the player and synchronises the clock, with retries.</summary>
    public IEnumerator ConnectToGameServer(NotifierProperty<bool> result)
    {
        // The time of the frames leaves out the machine's sleep, after which the network may come back later than this process.
        var deadline = _world.GameTime + MIN_CONNECT_SECONDS;
        var pause = new CoroutineSystemWaitForSeconds(TIME_BETWEEN_ATTEMPTS);
        for (var attempts = MIN_ATTEMPTS; attempts > 0 || _world.GameTime < deadline; attempts--)
        {
            if (attempts < MIN_ATTEMPTS)
                yield return pause;
            Log($"Start connect to game server. Attempts: {attempts}");
            if (!_client.Connected.Value)
            {
                var connection = _client.Connect();
                while (connection.State == ConnectionProcessState.ConnectedProcess)
                    yield return null;
                if (connection.State != ConnectionProcessState.Completed)
                    continue;
            }

            Log("Connected to game server completed. Start identificate");
            _identificationResult = null;
            _playerInputManager.SendIdentification(_managerMatchPlayerStateContainer.PlayerID);
            var synchronization = _clientTimeSynchronization.SynchronizeTime();
            for (var timer = _networkConfig.TimeoutClientIdentification; timer >= 0; timer -= _coroutineManager.TimeProvider!.deltaTime)
            {
                if (synchronization.Failed)
                    synchronization = _clientTimeSynchronization.SynchronizeTime();
                if (_identificationResult is { Success: false })
                {
                    LogWarning("Server failure indeitificate");
                    result.Value = false;
                    yield break;
                }
                if (_identificationResult is not null && synchronization.Success)
                {
                    Log("Identificate completed");
                    result.Value = true;
                    yield break;
                }
                if (!_client.Connected.Value)
                    break;
                yield return null;
            }
            Log(_client.Connected.Value ? "Not received identificate. Stop by timeout" : "Connection lost before identificate");
        }
        LogWarning("Cant connect to game server");
        result.Value = false;
    }

    void HandleIdentificationResult(NetMessage message)
    {
        _identificationResult = message.ReadMessage<MessageGameServerIdentificationResult>();
        if (_identificationResult.Success)
            _clientShortDefinitionManager.Init(_identificationResult.DefinitionShortMap);
    }

    static void Log(string message) => LoggerClientCommon.LogInfo($"{nameof(ClientLogicNetwork)}. {message}");

    static void LogWarning(string message) => LoggerClientCommon.LogWarning($"{nameof(ClientLogicNetwork)}. {message}");
}
