/*
 * Tells why a connection ended; SelfRequest also covers refused malformed datagrams.
 */
namespace NotEngineApplication.Network.UDP;

public enum DisconnectReason
{
    SelfRequest = 0,
    Timeout = 1,
    InitiateFromPeer = 2,
    SocketClose = 3,
    Shutdown = 4,
    ChannelTimeout = 5,
    ChannelOverflow = 6,
    Inactivity = 7,
}
