namespace App.Network;

public class NetworkTransportConfig
{
    /// <summary>A link that was silent for so long is closed; an attempt to connect takes no longer either.</summary>
    public int DisconnectTimeoutMS { get; init; } = 4000;
    public int ServerMaxAwaitingConnections { get; init; } = 500;
    public int ServerMaxConnectionsCount { get; init; } = 8000;

    public override string ToString() =>
        $"[ {nameof(ServerMaxAwaitingConnections)}: {ServerMaxAwaitingConnections}, "
        + $"{nameof(ServerMaxConnectionsCount)}: {ServerMaxConnectionsCount}, "
        + $"[ {nameof(DisconnectTimeoutMS)}: {DisconnectTimeoutMS} ] ";
}
