/*
 * Builds the UDP client together with a kept object whose ClientNetworkTicker polls it in each
 * fixed step, so nobody else has to call Tick.
 */
using Core.ErrorHandling;

namespace NotEngineApplication.Network.UDP;

public sealed class UDPInstanceNetworkManagerClient : UDPInstanceNetworkManager<UDPNetworkClient>
{
    protected override UDPNetworkClient InnerCreateNetwork(IErrorHandler errorHandler)
    {
        var client = new UDPNetworkClient(Config, errorHandler, new NetworkLogger(), World.Clock, CreateSocket);
        // The connection outlives the scene it was made in.
        var ticker = World.Create(nameof(ClientNetworkTicker));
        ticker.Keep();
        ticker.Add<ClientNetworkTicker>().Setup(client, errorHandler);
        return client;
    }
}
