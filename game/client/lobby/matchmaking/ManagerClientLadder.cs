/*
 * Connects the master's session messages to the events that the matchmaking logic listens to.
 * Initialize registers a handler for each of four message types, and Dispose unregisters the same
 * four, so a type added to one belongs in the other. Join and leave requests go out through the
 * two Send methods, and their answers come back under the type of the request. ModelLadderClient
 * carries the settings text for the next join.
 */
using App.Network;
using Core.Serialization;

namespace Client;

/// <summary>The client's side of the master's matchmaking queue. It turns messages into events and keeps no state.</summary>
public class ManagerClientLadder(INetSessionClient sessionClient, ISerializer serializer) : IInitializable, IDisposable
{
    public GameEvent<GameEventArgs> OnGameFound { get; } = new();
    public GameEvent<GenericEventArg<GameInfo>> IntentConnectToGame { get; } = new();
    public GameEvent<MessageLadder> OnLadderJoinResponse { get; } = new();
    public GameEvent<MessageLadder> OnLadderLeaveResponse { get; } = new();
    /// <summary>
    /// The session's own events, passed through so that the matchmaking logic can tell a restored
    /// session from a lost link without knowing the session client.
    /// </summary>
    public IGameEvent<GameEventArgs> OnSessionRecovery => sessionClient.OnSessionRecovery;
    public IGameEvent<GameEventArgs> OnDisconnect => sessionClient.OnDisconnect;
    public bool IsConnected => sessionClient.IsConnected;

    public void Initialize()
    {
        sessionClient.RegisterHandler<MessageBytes>(NetMasterNetworkMessageTypes.LadderConnectToGameMessage, HandleConnectToGame);
        sessionClient.RegisterHandler<EmptyMessage>(NetMasterNetworkMessageTypes.LadderFoundGameMessage, HandleFoundGame);
        sessionClient.RegisterHandler<MessageLadder>(
            NetMasterNetworkMessageTypes.LadderLeaveRequest,
            answer => OnLadderLeaveResponse.Dispatch(this, answer)
        );
        sessionClient.RegisterHandler<MessageLadder>(
            NetMasterNetworkMessageTypes.LadderJoinRequest,
            answer => OnLadderJoinResponse.Dispatch(this, answer)
        );
    }

    public void Dispose()
    {
        sessionClient.UnregisterHandler(NetMasterNetworkMessageTypes.LadderConnectToGameMessage);
        sessionClient.UnregisterHandler(NetMasterNetworkMessageTypes.LadderFoundGameMessage);
        sessionClient.UnregisterHandler(NetMasterNetworkMessageTypes.LadderLeaveRequest);
        sessionClient.UnregisterHandler(NetMasterNetworkMessageTypes.LadderJoinRequest);
    }

    /// <summary>
    /// The order of the regions matters: they are added to the request as given, and the
    /// matchmaking logic counts on the first being the one used for the match.
    /// </summary>
    public void SendLadderJoinMessage(string settings, IEnumerable<Regions> preferredRegions)
    {
        var request = new MessageLadder { settings = settings };
        request.PreferredRegions.AddRange(preferredRegions);
        sessionClient.SendToSession(NetMasterNetworkMessageTypes.LadderJoinRequest, request);
    }

    public void SendLadderLeaveMessage() =>
        sessionClient.SendToSession(NetMasterNetworkMessageTypes.LadderLeaveRequest, new MessageLadder());

    /// <summary>
    /// Carries no data about the match. That arrives in a message of its own, which
    /// HandleConnectToGame reads.
    /// </summary>
    void HandleFoundGame(EmptyMessage message)
    {
        LoggerLadder.LogDebug("HandleFoundGameMessage!");
        OnGameFound.Dispatch(this, GameEventArgs.Empty);
    }

    void HandleConnectToGame(MessageBytes message)
    {
        // The match is serialized inside the message's bytes. A null result throws before the
        // dispatch, so listeners of IntentConnectToGame receive a match in every case.
        var game = serializer.Deserialize<GameInfo>(message.value) ?? throw new ArgumentException("The master named no match.");
        LoggerLadder.LogDebug($"HandlerConnectToGame: {game}");
        IntentConnectToGame.Dispatch(this, new(game));
    }
}

public class ModelLadderClient
{
    /// <summary>The name of the player's <see cref="TypePlayers"/>, sent with every join.</summary>
    public string LadderSettings { get; set; } = "";
}
