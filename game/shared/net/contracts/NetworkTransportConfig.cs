namespace App.Network;

public class NetworkTransportConfig
{
    /// <summary>The timeout for a silent connection and for a connection attempt.</summary>
    public int DisconnectTimeoutMS { get; init; } = 4000;
    public int ServerMaxAwaitingConnections { get; init; } = 500;
    public int ServerMaxConnectionsCount { get; init; } = 8000;

    /// <summary>A server closes further connections from the same address at once. 0 for no limit.</summary>
    public int ServerMaxConnectionsPerAddress { get; init; }

    /// <summary>A server closes a connection that its owner has not admitted within this time. 0 for no limit.</summary>
    public int ServerAdmissionTimeoutMS { get; init; }

    /// <summary>How many bytes may wait for all clients together before a server closes the connection with the longest queue.</summary>
    public long ServerMaxBacklog { get; init; } = 64 << 20;

    public override string ToString() =>
        $"[ {nameof(ServerMaxAwaitingConnections)}: {ServerMaxAwaitingConnections}, "
        + $"{nameof(ServerMaxConnectionsCount)}: {ServerMaxConnectionsCount}, "
        + $"[ {nameof(DisconnectTimeoutMS)}: {DisconnectTimeoutMS} ] ";
}
