using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Keeps acknowledging the newest received tick, which the server uses as this client's delta baseline.</summary>
public class ManagerClientGameTicks(
    IUDPClient client,
    IProcessAggregator processAggregator,
    ClientAggregatorManagersNetworkModels aggregatorManagersNetworkModels
) : IDisposable
{
    readonly MessageNetworkUShort _messageCurrentVisibleTick = new();
    ICoroutineProcessor? _processSendToServerWorldID;

    public void StartSendVisibleWorldID()
    {
        _processSendToServerWorldID?.Stop();
        _processSendToServerWorldID = processAggregator.RegisterIEnumerateProcessor(SendToServerVisibleWorldID());
        LoggerMatch.LogInfo($"{nameof(ManagerClientGameTicks)}. StartSendVisibleWorldID");
    }

    public void StopSendVisibleWorldID()
    {
        _processSendToServerWorldID?.Stop();
        _processSendToServerWorldID = null;
        LoggerMatch.LogInfo($"{nameof(ManagerClientGameTicks)}. StopSendVisibleWorldID");
    }

    public void Dispose() => processAggregator.Uninit();

    IEnumerator SendToServerVisibleWorldID()
    {
        var age = 0f;
        while (true)
        {
            age += processAggregator.DeltaTime;
            // With a message for each of 240 frames a second, a slow line would be full.
            if (_messageCurrentVisibleTick.Value != aggregatorManagersNetworkModels.Tick || age >= World.FixedDeltaTime)
            {
                age = 0;
                _messageCurrentVisibleTick.Value = aggregatorManagersNetworkModels.Tick;
                client.SendMessageToServerByChannel(NetMsgType.ClientSyncTicks, _messageCurrentVisibleTick, Channels.Unreliable);
            }
            yield return null;
        }
    }
}
