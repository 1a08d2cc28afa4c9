using Core.ErrorHandling;
using NetworkHandler = Game.Battle.Net.NetworkHandler;

namespace NotEngineApplication.Network.UDP;

/// <summary>The client's connection to the game server of its battle.</summary>
public interface IUDPClient
{
    NotifierProperty<bool> Connected { get; }

    /// <summary>Sets the address for <see cref="Connect"/>.</summary>
    void CreateClient(string remoteAddress, int remotePort);

    void StopClient();

    /// <exception cref="FormatException">The address is not an IP address.</exception>
    IConnectionProcess Connect();

    void Disconnect();
    void RegisterNetworkHandler(byte msgType, NetworkHandler handler);
    void UnregisterNetworkHandler(byte msgType, NetworkHandler handler);

    /// <summary>Does nothing while there is no connection.</summary>
    void SendMessageToServerByChannel(byte messageID, SMessageBase message, Channels channel);

    /// <summary>Always 0: the transport measures no round trips.</summary>
    int GetPing();
}
