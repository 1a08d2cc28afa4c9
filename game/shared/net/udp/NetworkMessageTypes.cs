namespace NotEngineApplication.Network;

/// <summary>The transport's own message ids. Those of the battle begin above <see cref="Highest"/>.</summary>
public static class NetworkMessageTypes
{
    /// <summary>
    /// Its datagram is this one byte, without a connection id. So is the <see cref="Disconnect"/> that answers an unknown client.
    /// </summary>
    public const byte ConnectRequest = 1;

    public const byte ConnectIDCreated = 2;
    public const byte ConnectIDReceived = 3;
    public const byte ConnectSetup = 4;
    public const byte PingPong = 5;
    public const byte Disconnect = 6;
    public const byte AckReliable = 7;
    public const byte MessageAlreadyReceived = 8;
    public const byte Highest = 10;
}
