/*
 * Runs the server's shutdown as one coroutine: wait, disconnect the clients, wait again, stop the
 * UDP server, quit the world. Each wait suspends only this coroutine.
 */
using MiniFsm;
using NotEngineApplication.Network.UDP;

namespace MasterServer;

/// <summary>Gives the clients time to leave, disconnects the rest and ends the process.</summary>
public sealed class StateShutdownPeer(IUDPServer udpServer, World world) : FsmBaseState
{
    const double SecondsBeforeDisconnect = 5;
    const double SecondsBeforeStop = 2;

    protected override IEnumerator CustomExecute()
    {
        LoggerApplication.LogDebug("Peer. Start uninit game");
        yield return new CoroutineSystemWaitForSeconds(SecondsBeforeDisconnect);
        udpServer.DisconnectAll();
        LoggerApplication.LogDebug("Peer. Disconnected all clients");
        // The server still runs during this second wait, and StopServer follows only once the
        // disconnects are two seconds old.
        yield return new CoroutineSystemWaitForSeconds(SecondsBeforeStop);
        udpServer.StopServer();
        LoggerApplication.LogDebug("Peer. Server shootdown");
        world.Quit();
    }
}
