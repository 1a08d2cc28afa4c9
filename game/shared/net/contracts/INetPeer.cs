using System.Net;

namespace Game.Core;

/// <summary>One client, as the server sees it.</summary>
public interface INetPeer
{
    int Id { get; }

    /// <summary>Where the client connects from. It stays known after the connection is closed.</summary>
    IPAddress Address { get; }
    void Send(short opCode, SMessageBase message);

    /// <summary>Closes the connection. The reason is not sent.</summary>
    void Disconnect(string reason);
    bool IsConnected { get; }

    /// <summary>Bytes that are queued for this client because its socket has not taken them yet.</summary>
    int UnsentBytes { get; }

    /// <summary>
    /// True once this client has a session or the answer it came for, and while it waits for one. The server closes the connection of a
    /// client that has been without for a minute.
    /// </summary>
    bool IsAdmitted { set; }

    /// <summary>
    /// For one of the operator's own servers. It never has to make room for others while the server is full, however many share its address.
    /// </summary>
    void KeepPlace();
}
