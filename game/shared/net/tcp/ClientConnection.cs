using System.Net;
using System.Net.Sockets;

namespace App.Network.TCP;

/// <summary>A server's end of a connection, with the limits that keep one client from harming the others.</summary>
public sealed class ClientConnection(
    int id,
    Socket socket,
    SNetworkWriter writer,
    SendBacklog backlog,
    LogQuota logQuota,
    NetworkTransportEnvironment settings
) : Connection(id, socket, writer, backlog, settings)
{
    /// <summary>
    /// While this many bytes are unsent, the client's requests are not read. So it can't ask faster than it reads the answers.
    /// </summary>
    const int PauseReadingBytes = 512 << 10;
    const int MaxUnsentBytes = 1 << 20;
    const double MaxUnreadSeconds = 30;

    readonly double _admissionSeconds = settings.Config.ServerAdmissionTimeoutMS / 1000.0;
    double _lastAdmissionChange = settings.Clock.Now;
    double _secondsNotAdmitted;

    public IPAddress Address { get; } = GetAddress(socket);

    /// <summary>Limits the log records that the client causes.</summary>
    public LogQuota LogQuota => logQuota;

    /// <inheritdoc cref="Game.Core.INetPeer.IsAdmitted"/>
    public bool IsAdmitted
    {
        get;
        set
        {
            if (field == value)
                return;
            if (value)
                _secondsNotAdmitted += Now - _lastAdmissionChange;
            _lastAdmissionChange = Now;
            field = value;
        }
    }

    /// <summary>Why the server should close this connection. Null while it respects the limits.</summary>
    public string? Breach =>
        UnsentBytes > MaxUnsentBytes ? "it does not read its answers"
        : Now - LastTimeAllRead > MaxUnreadSeconds ? "it sends faster than it can be served"
        : IsAdmissionOverdue ? "it has neither logged in nor got an answer"
        : null;

    bool IsAdmissionOverdue => !IsAdmitted && _admissionSeconds > 0 && _secondsNotAdmitted + Now - _lastAdmissionChange > _admissionSeconds;

    public static IPAddress GetAddress(Socket socket) => (socket.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None;

    /// <summary>Handles the client's next message. False if there is none, or if it has to wait.</summary>
    public bool TakeTurn()
    {
        if (UnsentBytes >= PauseReadingBytes)
            return false;
        using var records = LogQuota.Enter(LogQuota);
        return ReadMessage();
    }
}
