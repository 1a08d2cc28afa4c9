/*
 * Creates the UDP server transport on the world's clock, so that its timers follow that world's
 * time.
 */
using Core.ErrorHandling;

namespace NotEngineApplication.Network.UDP;

public sealed class UDPInstanceNetworkManagerServer : UDPInstanceNetworkManager<UDPNetworkServer>
{
    protected override UDPNetworkServer InnerCreateNetwork(IErrorHandler errorHandler) =>
        new(Config, errorHandler, new NetworkLogger(), World.Clock, CreateSocket);
}
