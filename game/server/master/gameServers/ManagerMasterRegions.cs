/*
 * Answers each request from one shared message, which is rebuilt from model.Peers only when a
 * request finds it more than CacheSeconds old. Many clients asking together thus cost one
 * grouping, and a game server that comes or goes can show up that much later.
 */
namespace MasterServer;

/// <summary>Tells clients a few game-server addresses of each region, which they ping to choose one.</summary>
public sealed class ManagerMasterRegions(INetServer server, ModelMasterServer model, World world) : IInitializable, IDisposable
{
    const int MaxAddressesPerRegion = 3;
    const double CacheSeconds = 2;

    readonly RegionsMessage _regionsMessage = new();
    /// <summary>
    /// Makes the first request rebuild the list, whatever the clock shows.
    /// </summary>
    double _timeLastUpdateCache = double.NegativeInfinity;

    public void Initialize() =>
        server.RegisterHandler<EmptyMessage>(NetMasterNetworkMessageTypes.GetGameServerRegions, HandleReceiveRequestGetGameRegions);

    public void Dispose() => server.UnregisterHandler(NetMasterNetworkMessageTypes.GetGameServerRegions);

    void HandleReceiveRequestGetGameRegions(INetPeer peer, EmptyMessage message)
    {
        try
        {
            if (world.RealTime - _timeLastUpdateCache > CacheSeconds)
                RebuildCache();
            peer.Send(NetMasterNetworkMessageTypes.GetGameServerRegions, _regionsMessage);
        }
        catch (Exception exception)
        {
            LoggerApplication.LogException(
                $"{nameof(ManagerMasterRegions)}.{nameof(HandleReceiveRequestGetGameRegions)}. Excepion: {exception}"
            );
        }
    }

    void RebuildCache()
    {
        // The same map is filled again, and Add would throw on a region left from the last time.
        _regionsMessage.RegionsIPAddressMap.Clear();
        foreach (var region in model.Peers.GroupBy(peer => peer.Region))
            _regionsMessage.RegionsIPAddressMap.Add(region.Key, [.. region.Take(MaxAddressesPerRegion).Select(peer => peer.Ip)]);
        // Set last, so that after a failed rebuild the next request tries again.
        _timeLastUpdateCache = world.RealTime;
    }
}
