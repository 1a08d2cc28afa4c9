using System.Net;
using NetworkHandler = Game.Battle.Net.NetworkHandler;

namespace NotEngineApplication.Network.UDP;

/// <summary>The game server's connections to the clients of its battle.</summary>
public interface IUDPServer
{
    event Action<ushort>? OnClientConnected;
    event Action<ushort>? OnClientDisconnected;

    /// <summary>The ids of the connected clients.</summary>
    HashSet<ushort> Connections { get; }

    /// <exception cref="System.Net.Sockets.SocketException">The port is taken; the server can be started on another.</exception>
    void StartServer(int port);

    /// <summary>Doesn't raise <see cref="OnClientDisconnected"/>; <see cref="DisconnectAll"/> does.</summary>
    void StopServer();

    /// <summary>Null if there is no such connection.</summary>
    IPAddress? GetClientAddress(ushort connectionID);

    void DisconnectAll();
    void DisconnectClient(ushort connectionID, DisconnectReason reason = DisconnectReason.SelfRequest);

    /// <summary>Why a connection has ended. Known only while <see cref="OnClientDisconnected"/> is raised for it, otherwise null.</summary>
    DisconnectReason? GetDisconnectReason(ushort connectionID);

    void RegisterNetworkHandler(byte msgType, NetworkHandler handler);
    void UnregisterNetworkHandler(byte msgType, NetworkHandler handler);
    void SendMessageToClientByChannel(byte messageID, ushort connectionID, Channels channel, SMessageBase message);
}
