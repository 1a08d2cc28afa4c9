/*
 * Plays one player's side of the network exchange and draws nothing. Connecting triggers the
 * identification message, and a successful answer lets Step go beyond ticking the network.
 * Received full and delta states are then applied to State, while each Step reports the newest
 * tick and sends input stamped ahead of it. The owner sets Move, Look, IsAiming and Jumps between
 * steps and calls Step once for each step of the battle.
 */
using NotEngineApplication.Network.UDP;

namespace Tests.Simulation;

/// <summary>A player's client without a screen. It receives the battle's state and sends the player's input.</summary>
public sealed class Fighter
{
    /// <summary>
    /// After a request, the next 90 steps only count down and the 91st asks again, unless an
    /// applied state restarts the count.
    /// </summary>
    const int StepsBetweenRequests = 90;

    readonly Container _container = new();
    /// <summary>
    /// Reused for every message, because it holds the latest inputs as a sliding window.
    /// </summary>
    readonly MessageInputClientState _input = new();
    readonly MessageNetworkUShort _knownTick = new();
    readonly UDPNetworkClient _network;
    readonly ReceivedGameStates _states;
    /// <summary>
    /// Starts at zero, so the first step after identification asks for the full state at once.
    /// </summary>
    int _untilRequest;
    bool _isKnown;

    public Fighter(UDPNetworkClient network, int playerID, IDefinitionHolder definitions, string matchType = Constants.Matches.TEAM_FIGHT)
    {
        _network = network;
        PlayerID = playerID;
        _container.Given(definitions);
        // Bound by its interfaces, because the identification handler resolves it as
        // IShortDefinitionClientManager.
        _container.Single<ManagerClientShortDefinitionID>().AsInterfaces();
        Register<ManagerNetworkModelMatchResult>();
        Register<ManagerNetworkModelsRespawn>();
        Register<ManagerNetworkModelsWeapons>();
        Register<ManagerNetworkModelsCharacters>();
        Register<ManagerNetworkModelsRoles>();
        Register<ManagerNetworkModelGlobalGameData>();
        Register<ManagerNetworkModelsProjectiles>();
        Register<ManagerNetworkModelsMapObject>();
        // Only the capture match has managers of its own here. Any other match type gets those of
        // a team fight.
        if (matchType == Constants.Matches.CAPTURE_POINT)
        {
            Register<ManagerNetworkModelsCapturePoints>();
            Register<ManagerNetworkModelsMatchCapturePoint>();
        }
        else
        {
            Register<ManagerNetworkModelsMatchTeamFight>();
        }
        _states = new(_container, State);
        network.Connected.OnValueChanged.AddSubscription(
            (_, isConnected) =>
            {
                if (isConnected.Value)
                    network.SendMessageToServerByChannel(
                        NetMsgType.ClientIdentification,
                        new MessageIdentification { PlayerID = playerID },
                        Channels.SystemsMessages
                    );
            }
        );
        network.RegisterNetworkHandler(
            NetMsgType.IdentificationResult,
            message =>
            {
                var answer = message.ReadMessage<MessageGameServerIdentificationResult>();
                // The map is filled before _isKnown is set, so no state is requested until the
                // short definition IDs can be resolved.
                _container.Resolve<IShortDefinitionClientManager>().Init(answer.DefinitionShortMap);
                _isKnown = answer.Success;
            }
        );
        network.RegisterNetworkHandler(NetMsgType.SyncFullGameState, message => HandleState(_states.ReceiveFull(message.Reader)));
        network.RegisterNetworkHandler(NetMsgType.SyncCompressedGameState, message => HandleState(_states.ReceiveDelta(message.Reader)));
        // Comes last, so that the subscription and the handlers above are in place before the
        // connection can produce anything for them.
        network.Connect();
    }

    public int PlayerID { get; }

    public ClientAggregatorManagersNetworkModels State { get; } = new();

    public ManagerNetworkModelsCharacters Characters => _container.Resolve<ManagerNetworkModelsCharacters>();

    /// <summary>The own character as the server last sent it; null without one.</summary>
    public ModelCharacter? Character =>
        _container.Resolve<ManagerNetworkModelsRoles>().GetRoleModelByPlayerID(PlayerID) is { HasCharacter: true } role
            ? Characters.Models.GetSafe(role.ControlledCharacterID.Value)
            : null;

    /// <summary>The number of steps by which the input is ahead of the newest received state, so that it arrives in time.</summary>
    public int Lead { get; set; } = 3;

    public Vector2 Move { get; set; }

    public Vector3 Look { get; set; } = Vector3.UnitZ;

    public bool IsAiming { get; set; }

    /// <summary>Sent with the next input only.</summary>
    public bool Jumps { get; set; }

    /// <summary>
    /// Sent at once and apart from the input of Step. The time is that of the world as the shooter
    /// saw it, which can lie behind the newest received state.
    /// </summary>
    public void Shoot(Vector3 from, Vector3 direction, float visibleWorldTime) =>
        _network.SendMessageToServerByChannel(
            NetMsgType.ClientInputShooting,
            new MessageInputShooting
            {
                IsShooting = true,
                ShootingPosition = from,
                Direction = direction,
                VisibleWorldTime = visibleWorldTime,
            },
            Channels.FastReliable
        );

    public void Send(byte messageID, App.Network.SMessageBase message) =>
        _network.SendMessageToServerByChannel(messageID, message, Channels.FastReliable);

    public void Step()
    {
        // Runs even before identification, since nothing else here drives the connection that
        // identification depends on.
        _network.Tick();
        if (!_isKnown)
            return;
        if (_untilRequest-- <= 0)
        {
            _untilRequest = StepsBetweenRequests;
            Send(NetMsgType.ClientRequestGetFullState, new App.Network.EmptyMessage());
        }
        // Tick 0 means that no state has been applied yet, so there is nothing to acknowledge and
        // no tick to stamp the input with.
        if (State.Tick == 0)
            return;
        _knownTick.Value = State.Tick;
        _network.SendMessageToServerByChannel(NetMsgType.ClientSyncTicks, _knownTick, Channels.Unreliable);
        SendInput();
    }

    void SendInput()
    {
        // Each message carries up to three inputs, oldest first. An input is thus repeated in the
        // two messages after its own, and a single lost message does not lose it.
        _input.Inputs.Add(new(new ExactNormalizedVector2(Move), Jumps));
        if (_input.Inputs.Count > 3)
            _input.Inputs.RemoveAt(0);
        // Cleared once it is in the window, so one request gives one jump input, though that input
        // is still repeated with the window.
        Jumps = false;
        // With tick 100 and a lead of 3 the input is meant for step 103. The cast wraps, so 65534
        // and 3 give 1.
        _input.StateID = new((ushort)(State.Tick + Lead));
        _input.LookDirection = Look;
        _input.IsAim = IsAiming;
        _network.SendMessageToServerByChannel(NetMsgType.ClientInputState, _input, Channels.PlayerInput);
    }

    /// <summary>
    /// A state that could not be applied leaves the countdown running, so a client that cannot use
    /// its deltas ends up asking for a full state.
    /// </summary>
    void HandleState(bool isApplied)
    {
        if (isApplied)
            _untilRequest = StepsBetweenRequests;
    }

    /// <summary>
    /// The manager goes both into the container and into State, so what the received states change
    /// is what Characters and Character read.
    /// </summary>
    void Register<T>()
        where T : class, IManagerNetworkModels
    {
        _container.Single<T>().AsSelf();
        State.RegisterManager(_container.Resolve<T>());
    }
}
