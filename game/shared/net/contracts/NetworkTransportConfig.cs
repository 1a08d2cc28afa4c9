namespace App.Network;

public class NetworkTransportConfig
{
    /// <summary>The timeout for a silent connection and for a connection attempt.</summary>
    public int DisconnectTimeoutMS { get; init; } = 4000;
    public int ServerMaxAwaitingConnections { get; init; } = 500;
    public int ServerMaxConnectionsCount { get; init; } = 8000;

    public override string ToString() =>
        $"[ {nameof(ServerMaxAwaitingConnections)}: {ServerMaxAwaitingConnections}, "
        + $"{nameof(ServerMaxConnectionsCount)}: {ServerMaxConnectionsCount}, "
        + $"[ {nameof(DisconnectTimeoutMS)}: {DisconnectTimeoutMS} ] ";
}
