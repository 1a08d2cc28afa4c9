/*
 * Stands for one connection by its id and looks that id up in the server again for most calls, so
 * a peer kept after its connection has gone has zero unsent bytes and ignores a change of
 * admission.
 */
using System.Net;

namespace App.Network.TCP;

public class TCPNetPeer(TcpNetworkTransportServer server, int id) : INetPeer, IEventArgs
{
    public int Id => id;
    /// <summary>
    /// Read once at construction, so it outlives the connection's entry.
    /// </summary>
    public IPAddress Address { get; } = server.Connections.GetValueOrDefault(id)?.Address ?? IPAddress.None;
    public bool IsConnected => server.CheckConnectedClient(id);
    public int UnsentBytes => server.Connections.GetValueOrDefault(id)?.UnsentBytes ?? 0;

    public bool IsAdmitted
    {
        set
        {
            if (server.Connections.TryGetValue(id, out var connection))
                connection.IsAdmitted = value;
        }
    }

    public void Send(short opCode, SMessageBase message) => server.Send(id, opCode, message);

    public void KeepPlace() => server.KeepPlace(id);

    public void Disconnect(string reason) => server.DisconnectionClient(id);
}
