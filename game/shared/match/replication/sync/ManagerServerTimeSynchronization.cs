using Game.Battle.Net;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Answers clock synchronisation requests with the tick that the server should have reached.</summary>
public class ManagerServerTimeSynchronization(IUDPServer server, ServerAggregatorManagersNetworkModels models) : IInitializable, IDisposable
{
    /// <summary>Half a second. Even with slow frames, a server is farther behind only if it has stood still.</summary>
    const int MaxStepsBehind = 15;

    readonly MessageSynchronizeTime _messageSynchronizeTime = new();

    /// <summary>How many steps are already due after the present one.</summary>
    public int StepsBehind { get; set; }

    public void Initialize() => server.RegisterNetworkHandler(NetMsgType.TimeSynchronization, HandleTimeSynchronization);

    public void Dispose() => server.UnregisterNetworkHandler(NetMsgType.TimeSynchronization, HandleTimeSynchronization);

    void HandleTimeSynchronization(NetMessage message)
    {
        // The request has waited, and an answer would measure that time, too. The client goes on asking.
        if (StepsBehind > MaxStepsBehind)
            return;
        _messageSynchronizeTime.Deserialize(message.Reader);
        _messageSynchronizeTime.WorldID = new((ushort)(models.Tick + StepsBehind));
        server.SendMessageToClientByChannel(
            NetMsgType.TimeSynchronization,
            message.ConnectionID,
            Channels.Unreliable,
            _messageSynchronizeTime
        );
    }
}
