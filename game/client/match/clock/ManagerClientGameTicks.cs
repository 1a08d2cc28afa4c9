using System.Collections;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Tells the server again and again which state this client has, so that it sends the difference to that one.</summary>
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
        while (true)
        {
            _messageCurrentVisibleTick.Value = aggregatorManagersNetworkModels.Tick;
            client.SendMessageToServerByChannel(NetMsgType.ClientSyncTicks, _messageCurrentVisibleTick, Channels.Unreliable);
            yield return null;
        }
    }
}
