using Core.ErrorHandling;

namespace App.Network.TCP;

/// <summary>Makes clients that share one tick, one clock and one pause.</summary>
public class INetClientFactory(ICoroutineManager coroutineManager, IErrorHandler errorHandler, World world)
{
    readonly NetworkTransportEnvironment _environment = NetworkTransportEnvironment.Create(
        coroutineManager,
        errorHandler,
        world,
        new NetworkTransportConfig { DisconnectTimeoutMS = 3000 }
    );

    public INetClient GetClient() => new TCPNetworkClient(_environment);
}
