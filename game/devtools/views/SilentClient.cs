using App.Network;
using EngineCore.NotifierTypes;
using NotEngineApplication.Network.UDP;
using NetworkHandler = Game.Battle.Net.NetworkHandler;

namespace Game.DevTools;

/// <summary>A battle connection that leads nowhere. It tells what would have been sent.</summary>
public sealed class SilentClient : IUDPClient
{
    /// <summary>The sender refills the message: read it during the call.</summary>
    public event Action<SMessageBase, Channels>? Sent;

    public NotifierProperty<bool> Connected { get; } = new();

    public void SendMessageToServerByChannel(byte messageID, SMessageBase message, Channels channel) => Sent?.Invoke(message, channel);

    public IConnectionProcess Connect() => new App.Network.ConnectionProcess { State = ConnectionProcessState.Failed };

    public int GetPing() => 0;

    public void CreateClient(string remoteAddress, int remotePort) { }

    public void StopClient() { }

    public void Disconnect() { }

    public void RegisterNetworkHandler(byte msgType, NetworkHandler handler) { }

    public void UnregisterNetworkHandler(byte msgType, NetworkHandler handler) { }
}
