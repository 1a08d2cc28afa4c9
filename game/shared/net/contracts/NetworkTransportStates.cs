/*
 * Lists the phases of a client's link and of a server; the default value 0 means shut down in
 * both.
 */
namespace App.Network;

public enum ClientNetworkTransportStates
{
    Shutdown = 0,
    Connected = 1,
    ConnectionProcess = 2,
}

public enum ServerNetworkTransportStates
{
    Shutdown = 0,
    Working = 1,
    ShutdownProcess = 2,
}
