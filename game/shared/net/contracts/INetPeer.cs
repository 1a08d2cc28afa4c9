using App.Network;

namespace Game.Core;

/// <summary>One client, as the server sees it.</summary>
public interface INetPeer
{
    int Id { get; }
    void Send(short opCode, SMessageBase message);

    /// <summary>Closes the connection. The reason is not sent.</summary>
    void Disconnect(string reason);
    bool IsConnected { get; }

    /// <summary>Bytes that are queued for this client because its socket has not taken them yet.</summary>
    int UnsentBytes { get; }

    /// <summary>
    /// Whether this client has got what it came for, such as a session, or waits for the server's answer. A server closes the connection
    /// of one that spends a minute otherwise.
    /// </summary>
    bool IsAdmitted { set; }
}
