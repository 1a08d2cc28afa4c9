/*
 * Sends the aggregator's Tick to the server from a fixed-step handler, which is attached by
 * StartSendVisibleWorldID and detached by StopSendVisibleWorldID or Dispose.
 */
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>
/// Acknowledges the newest received tick in each fixed step. The server uses it as this client's delta baseline.
/// </summary>
public class ManagerClientGameTicks(
    IUDPClient client,
    EngineComponentFixedUpdateTimeProvider fixedSteps,
    ClientAggregatorManagersNetworkModels aggregatorManagersNetworkModels
) : IDisposable
{
    readonly MessageNetworkUShort _messageCurrentVisibleTick = new();

    public void StartSendVisibleWorldID()
    {
        // Removing the handler first lets a repeated start leave one subscription, not two
        // messages a step; removing an absent handler does nothing.
        fixedSteps.OnUpdate -= SendVisibleWorldID;
        fixedSteps.OnUpdate += SendVisibleWorldID;
        LoggerMatch.LogInfo($"{nameof(ManagerClientGameTicks)}. StartSendVisibleWorldID");
    }

    public void StopSendVisibleWorldID()
    {
        fixedSteps.OnUpdate -= SendVisibleWorldID;
        LoggerMatch.LogInfo($"{nameof(ManagerClientGameTicks)}. StopSendVisibleWorldID");
    }

    public void Dispose() => fixedSteps.OnUpdate -= SendVisibleWorldID;

    void SendVisibleWorldID()
    {
        // One message object is reused for each send. A lost one needs no repeat, since the next
        // step carries the current tick.
        _messageCurrentVisibleTick.Value = aggregatorManagersNetworkModels.Tick;
        client.SendMessageToServerByChannel(NetMsgType.ClientSyncTicks, _messageCurrentVisibleTick, Channels.Unreliable);
    }
}
