/*
 * Opens the UDP port of the match as a task, so that StateRunGame can wait for it and rethrow its
 * failure.
 */
using System.Net.Sockets;
using EngineCore.TaskSystem;
using NotEngineApplication.Network.UDP;

namespace MasterServer;

/// <summary>Starts the UDP server on the port of the match.</summary>
public sealed class DoEngineNetServerStart(GameInfo gameInfo, IUDPServer udpServer) : BaseTask
{
    protected override IEnumerator Execute()
    {
        try
        {
            udpServer.StartServer(gameInfo.port);
        }
        catch (SocketException exception)
        {
            // Only a socket error gets the advice about the port; other exceptions pass unchanged.
            // The cause is kept as the inner exception.
            throw new SetupException(
                $"Can't listen on UDP port {gameInfo.port}. Free it or change the port range in the master's {nameof(ConfigMaster)}. {exception.Message}",
                exception
            );
        }
        yield break;
    }
}
