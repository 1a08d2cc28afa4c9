using Game.Battle.Net;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Answers clock synchronisation requests with the server's tick.</summary>
public class ManagerServerTimeSynchronization(IUDPServer server, ServerAggregatorManagersNetworkModels models) : IInitializable, IDisposable
{
    readonly MessageSynchronizeTime _messageSynchronizeTime = new();

    public void Initialize() => server.RegisterNetworkHandler(NetMsgType.TimeSynchronization, HandleTimeSynchronization);

    public void Dispose() => server.UnregisterNetworkHandler(NetMsgType.TimeSynchronization, HandleTimeSynchronization);

    void HandleTimeSynchronization(NetMessage message)
    {
        _messageSynchronizeTime.Deserialize(message.Reader);
        _messageSynchronizeTime.WorldID = new(models.Tick);
        server.SendMessageToClientByChannel(
            NetMsgType.TimeSynchronization,
            message.ConnectionID,
            Channels.Unreliable,
            _messageSynchronizeTime
        );
    }
}
