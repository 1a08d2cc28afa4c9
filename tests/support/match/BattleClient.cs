/*
 * Connects to a battle, identifies itself and keeps a copy of the replicated state. Messages drive
 * most of it: a successful answer starts the tick reports, and full and delta states go through
 * the same ReceivedGameStates into State. Frame has to be called once per step, as it counts the
 * steps without a new state and then asks for a full one.
 */
using App.Network;
using EngineCore.CoroutineSystem;
using NotEngineApplication.Network.UDP;

namespace Tests.Replication;

/// <summary>Receives a battle's state as a client does, without playing.</summary>
public sealed class BattleClient
{
    const int StepsBetweenRequests = 90;

    readonly ReceivedGameStates _states;
    readonly ManagerClientGameTicks _ticks;
    int _playerID;
    int _untilRequest;

    public BattleClient(UDPNetworkClient network, EngineComponentFixedUpdateTimeProvider steps, int playerID)
    {
        Network = network;
        _states = new(State.Container, State.Snapshot);
        _ticks = new(network, steps, State.Snapshot);
        network.Connected.OnValueChanged.AddSubscription(
            (_, isConnected) =>
            {
                // The value also changes when the connection is lost. A later connection
                // identifies again with the constructor's ID.
                if (isConnected.Value)
                    Identify(playerID);
            }
        );
        network.RegisterNetworkHandler(
            NetMsgType.IdentificationResult,
            message =>
            {
                Answer = message.ReadMessage<MessageGameServerIdentificationResult>();
                if (Answer.Success)
                    _ticks.StartSendVisibleWorldID();
            }
        );
        network.RegisterNetworkHandler(NetMsgType.SyncFullGameState, message => HandleState(_states.ReceiveFull(message.Reader)));
        network.RegisterNetworkHandler(
            NetMsgType.SyncCompressedGameState,
            message =>
            {
                // A delta starts with the player's ID, which must be read before the rest.
                Assert.Equal(_playerID, message.Reader.ReadInt32());
                HandleState(_states.ReceiveDelta(message.Reader));
            }
        );
        // Comes last, so that no message can arrive before its handler is registered.
        network.Connect();
    }

    public UDPNetworkClient Network { get; }

    public BattleState<ClientAggregatorManagersNetworkModels> State { get; } = new();

    public MessageGameServerIdentificationResult? Answer { get; private set; }

    /// <summary>The number of received states that were new.</summary>
    public int StatesApplied { get; private set; }

    public void Identify(int playerID)
    {
        _playerID = playerID;
        Network.SendMessageToServerByChannel(
            NetMsgType.ClientIdentification,
            new MessageIdentification { PlayerID = playerID },
            Channels.SystemsMessages
        );
    }

    public void Frame()
    {
        // The countdown stands still until identification succeeds. From 90, the next 90 calls
        // return and the 91st sends a request.
        if (Answer is not { Success: true } || _untilRequest-- > 0)
            return;
        _untilRequest = StepsBetweenRequests;
        Network.SendMessageToServerByChannel(NetMsgType.ClientRequestGetFullState, new EmptyMessage(), Channels.FastReliable);
    }

    void HandleState(bool isApplied)
    {
        // A state that was not applied leaves the countdown running, so a client that gets nothing
        // usable ends up asking for a full state.
        if (!isApplied)
            return;
        StatesApplied++;
        _untilRequest = StepsBetweenRequests;
    }
}
