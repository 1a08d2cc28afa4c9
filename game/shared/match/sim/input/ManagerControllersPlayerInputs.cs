/*
 * Keeps one input processor for each player and feeds it from the network. CustomInitialize
 * registers a server handler for each message type; the handler finds the player by connection,
 * then his processor, and hands over the decoded message. Until CreateInputProcessor has run for a
 * player, his messages are dropped. Execute then applies the input due in the current tick.
 * Processors and their models are stored by player ID in two dictionaries, which must change
 * together.
 */
using NotEngineApplication.Network.UDP;
using NetworkHandler = Game.Battle.Net.NetworkHandler;

namespace Game.Match;

/// <summary>Routes each client's messages to its player's input processor.</summary>
public class ManagerControllersPlayerInputs : ManagerControllerEntitiesBase<ModelPlayerInput, ControllerPlayerInputProcessor>, IPlayerInputs
{
    const string DefinitionID = "9D97D70EFE001007";

    [Inject]
    readonly ManagerPlayersBattle _managerPlayersBattle = null!;

    [Inject]
    readonly ManagerModelPlayerInput _managerModels = null!;

    [Inject]
    readonly IUDPServer _server = null!;

    /// <summary>
    /// This message and the next are overwritten by each arrival of their kind, so a processor must
    /// copy whatever it keeps.
    /// </summary>
    readonly MessageInputClientState _messageInputState = new();
    readonly MessageInputShooting _messageShooting = new();
    /// <summary>
    /// Keeps the exact delegates that were registered, because CustomDispose needs them to
    /// unregister.
    /// </summary>
    readonly List<(byte Message, NetworkHandler Handler)> _handlers = [];
    readonly Dictionary<int, ControllerPlayerInputProcessor> _playerInputProcessorsTyped = [];

    public NotifierDictionary<int, ModelPlayerInput> Inputs { get; } = [];

    protected override AbstractManagerNetworkModels<ModelPlayerInput> ManagerModel => _managerModels;

    /// <summary>Creates a player's input processor. Each player has one.</summary>
    public ModelPlayerInput CreateInputProcessor(int playerID)
    {
        // Checked before anything is made, so a refused duplicate leaves no extra controller
        // behind.
        if (_playerInputProcessorsTyped.ContainsKey(playerID))
            throw new ArgumentException($"There is an input processor for player {playerID} already.");
        // The callback also creates the processor's log quota, which the network handlers use for
        // each message.
        var processor = CreateLocalController(DefinitionID, made => made.SetPlayerID(playerID));
        _playerInputProcessorsTyped.Add(playerID, processor);
        Inputs.Add(playerID, processor.Model);
        return processor.Model;
    }

    /// <summary>
    /// Throws for an unknown player, whereas the network handlers silently ignore him.
    /// </summary>
    public ControllerPlayerInputProcessor GetInputProcessor(int playerID) =>
        _playerInputProcessorsTyped.TryGetValue(playerID, out var processor)
            ? processor
            : throw new KeyNotFoundException($"Not found input processor for player: {playerID}");

    /// <summary>Applies everybody's input of the current tick.</summary>
    public void Execute()
    {
        // Moves each model on to the current tick, so messages meant for this tick must have been
        // received before.
        foreach (var (_, processor) in _playerInputProcessorsTyped)
            processor.Execute();
    }

    protected override void CustomInitialize()
    {
        base.CustomInitialize();
        // Keeps both dictionaries in step when a controller is removed.
        Controllers.OnRemoveItem.AddSubscription(HandleRemoveController);
        _managerPlayersBattle.OnPlayerConnected.AddSubscription(HandlePlayerConnected);
        Handle(
            NetMsgType.ClientInputState,
            (processor, reader) =>
            {
                _messageInputState.Deserialize(reader);
                processor.ReceiveInput(_messageInputState);
                // The look direction comes with the movement but applies at once, while the
                // movement waits for its tick.
                processor.ReceiveInputLookAt(_messageInputState.LookDirection);
            }
        );
        Handle(
            NetMsgType.ClientInputWeaponChange,
            (processor, reader) => processor.ReceiveWeaponChange(reader.ReadMessage<MessageWeaponChangeInput>().WeaponID)
        );
        Handle(
            NetMsgType.ClientRequestRespawn,
            (processor, reader) => processor.ReceiveRequestRespawn(reader.ReadMessage<MessageClientRequestRespawn>())
        );
        // Nothing is read here, because the message type alone is the request.
        Handle(NetMsgType.ClientRequestReloadWeapon, (processor, _) => processor.ReceiveReloadWeapon());
        Handle(
            NetMsgType.ClientInputShooting,
            (processor, reader) =>
            {
                _messageShooting.Deserialize(reader);
                processor.ReceiveShooting(_messageShooting);
            }
        );
        Handle(
            NetMsgType.ClientRequestStartBattle,
            (processor, reader) => processor.ReceiveRequestStartBattle(reader.ReadMessage<MessageClientRequestStartBattle>())
        );
        Handle(
            NetMsgType.ClientRequestLikeCharacter,
            (processor, reader) => processor.ReceiveRequestLikeCharacter(reader.ReadMessage<MessageLikeCharacter>())
        );
        Handle(
            NetMsgType.ClientRequestThrowGrenade,
            (processor, reader) => processor.ReceiveRequestThrowGrenade(reader.ReadMessage<MessageClientRequestThrowGrenade>())
        );
    }

    protected override void CustomDispose()
    {
        base.CustomDispose();
        _managerPlayersBattle.OnPlayerConnected.RemoveSubscription(HandlePlayerConnected);
        // Unregistered before the dictionaries are cleared, using the message and delegate pairs
        // that Handle recorded.
        foreach (var (message, handler) in _handlers)
            _server.UnregisterNetworkHandler(message, handler);
        _handlers.Clear();
        _playerInputProcessorsTyped.Clear();
        Inputs.Clear();
    }

    /// <summary>
    /// Wraps a message's own handling in the steps that all share: finding the processor, rewinding
    /// the reader and opening the player's log quota.
    /// </summary>
    void Handle(byte messageID, Action<ControllerPlayerInputProcessor, SNetworkReader> handle)
    {
        NetworkHandler handler = message =>
        {
            // Messages from connections that are not players are ignored.
            if (
                !_managerPlayersBattle.ConnectionsIdPlayerMap.TryGetValue(message.ConnectionID, out var player)
                || !_playerInputProcessorsTyped.TryGetValue(player.MatchMember.PlayerState.playerId, out var processor)
            )
                return;
            // Makes the handling read from the start of the message, wherever the reader stood.
            message.Reader.SeekZero();
            // Stays open until the handler returns, so it covers all that the handling below does.
            using var records = LogQuota.Enter(processor.LogQuota);
            handle(processor, message.Reader);
        };
        _handlers.Add((messageID, handler));
        _server.RegisterNetworkHandler(messageID, handler);
    }

    /// <summary>What he sent before his connection was lost is old. After a long stall, it may even be for ticks that are still to come.</summary>
    void HandlePlayerConnected(object sender, GameEventSimpleArg<ModelServerPlayerBattle> args)
    {
        // Without a processor there is no buffer to clear. Only movement is dropped, so the player
        // keeps his last direction until new input arrives or the processor's time limit stops
        // him.
        if (_playerInputProcessorsTyped.TryGetValue(args.value.MatchMember.PlayerState.playerId, out var processor))
            processor.DropBufferedMove();
    }

    void HandleRemoveController(object sender, GenericPairEventArgs<ID, ControllerPlayerInputProcessor> args)
    {
        // The event's key is the controller's ID, so the player ID that both dictionaries use
        // comes from the model.
        var playerID = args.Value.Model.PlayerID;
        _playerInputProcessorsTyped.Remove(playerID);
        Inputs.Remove(playerID);
    }
}
