/*
 * Builds one environment when the factory is constructed, with the per-address limit supplied by
 * the caller, and passes that same instance to each server it makes, so the limits can't differ
 * between servers of one factory.
 */
using Core.ErrorHandling;

namespace App.Network.TCP;

/// <summary>Makes servers that share one tick, one clock and one pause.</summary>
public class INetServerFactory(ICoroutineManager coroutineManager, IErrorHandler errorHandler, World world, int maxLinksPerAddress)
{
    readonly NetworkTransportEnvironment _environment = NetworkTransportEnvironment.Create(
        coroutineManager,
        errorHandler,
        world,
        new NetworkTransportConfig
        {
            DisconnectTimeoutMS = 3000,
            ServerMaxConnectionsCount = 6000,
            ServerMaxConnectionsPerAddress = maxLinksPerAddress,
            ServerAdmissionTimeoutMS = 60_000,
        }
    );

    public INetServer GetServer() => new TCPNetworkServer(_environment);
}
