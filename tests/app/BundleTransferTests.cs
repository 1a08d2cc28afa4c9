/*
 * Sends bundles from a ServerAssetStorage or a hand-written handler to a RemoteBundleLoader,
 * through a real TCP server and client. The constructor links both ends, and Serve puts the asset
 * storage on the server once its files are in place. Nothing moves by itself: the tests drive the
 * rig with Until or Run, and requests and parts travel under the same message type. Tests that
 * need a misbehaving or silent server register their own handler instead of calling Serve.
 */
using App.Network.TCP;
using Core.Serialization;
using EngineCore.Aggregators;
using Tests.Net;

namespace Tests.Shell;

/// <summary>Bundles on their way from the master to a client, over real links.</summary>
public sealed class BundleTransferTests : IDisposable
{
    readonly TemporaryGame _game = new();
    readonly TcpRig _rig = new();
    readonly TCPNetworkServer _server;
    readonly TCPNetworkClient _client;
    readonly RemoteBundleLoader _loader;

    public BundleTransferTests()
    {
        _server = _rig.Server();
        _client = _rig.Client(_server);
        _loader = new(_rig.World, _client, new ProcessAggregator(_rig, _rig.Scheduler));
    }

    /// <summary>
    /// The links and the world go first, then the folder whose files they may still be reading.
    /// </summary>
    public void Dispose()
    {
        _rig.Dispose();
        _game.Dispose();
    }

    /// <summary>
    /// Writes the manifest before Initialize, which reads it. The bundle files must be in place
    /// before this call, too.
    /// </summary>
    void Serve(string manifest)
    {
        _game.With("Bundles/bundlesManifest.json", manifest);
        new ServerAssetStorage(
            _game.Start(),
            _server,
            _rig,
            new JsonSerializer(StoredTypes.All),
            new ProcessAggregator(_rig, _rig.Scheduler)
        ).Initialize();
    }

    [Fact]
    public void SeveralBundlesArriveWhole()
    {
        // One byte more than three full parts makes four parts, the last with a single byte.
        // "exact" fills one part to the brim, where an error of one in the count would show.
        var large = new byte[3 * ServerAssetStorage.MaxPartSize + 1];
        Random.Shared.NextBytes(large);
        _game.With("Bundles/large", large).With("Bundles/exact", large[..ServerAssetStorage.MaxPartSize]);
        Serve("""{ "Bundles": { "large": { "CRC": 7 }, "exact": { "CRC": 8 } } }""");
        byte[] manifest = [];
        _client.RegisterHandler<MessageBytes>(NetMasterNetworkMessageTypes.BundleManifestRequest, message => manifest = message.value);
        _client.Send(NetMasterNetworkMessageTypes.BundleManifestRequest, new App.Network.EmptyMessage());

        var first = _loader.LoadBundle("large");
        var second = _loader.LoadBundle("exact");
        // A second request for a bundle that is still on its way shares the running process.
        Assert.Same(first, _loader.LoadBundle("large"));
        _rig.Until(() => first.Finished && second.Finished);

        Assert.Equal(large, first.Data);
        Assert.Equal(ServerAssetStorage.MaxPartSize, second.Data!.Length);
        Assert.Contains("\"CRC\": 7", System.Text.Encoding.UTF8.GetString(manifest));
    }

    [Fact]
    public void RepeatedRequestsAreIgnoredAndTheSendQueueStaysShort()
    {
        const int Parts = 300;
        _game.With("Bundles/large", new byte[Parts * ServerAssetStorage.MaxPartSize]).With("Bundles/last", [1]);
        Serve("""{ "Bundles": { "large": { "CRC": 7 }, "last": { "CRC": 8 } } }""");
        List<string> received = [];
        // Takes the place of the current handler, so that the test sees each part as it arrives,
        // including any that are sent twice.
        _client.UnregisterHandler(NetMasterNetworkMessageTypes.BundleRequest);
        _client.RegisterHandler<MessageBundlePart>(NetMasterNetworkMessageTypes.BundleRequest, part => received.Add(part.BundleName));
        // If each of the 20 requests were served, 20 * 300 = 6000 parts would come.
        for (var i = 0; i < 20; i++)
            _client.Send(NetMasterNetworkMessageTypes.BundleRequest, new MessageBundleRequest { BundleName = "large" });
        _rig.Until(() => received.Count >= Parts);
        // Serves as an end mark: its single part comes after whatever was queued before it. A
        // total of 301 therefore means that the 19 repeated requests added nothing.
        _client.Send(NetMasterNetworkMessageTypes.BundleRequest, new MessageBundleRequest { BundleName = "last" });
        _rig.Until(() => received.Contains("last"));
        Assert.Equal(Parts + 1, received.Count);
    }

    [Fact]
    public void PartsCountOnceInAnyOrder()
    {
        _server.RegisterHandler<MessageBundleRequest>(
            NetMasterNetworkMessageTypes.BundleRequest,
            (peer, request) =>
            {
                // Parts 2 and 0 come twice, 9 lies outside a Length of 3, and the missing part 1
                // comes last. Each part holds its own index as data, so the result 0, 1, 2 proves
                // both the order and that duplicates were dropped.
                foreach (var index in new ushort[] { 2, 2, 0, 9, 0, 1 })
                    peer.Send(
                        NetMasterNetworkMessageTypes.BundleRequest,
                        new MessageBundlePart
                        {
                            BundleName = request.BundleName,
                            Length = 3,
                            CurrentIndexPart = index,
                            Data = [(byte)index],
                        }
                    );
            }
        );
        var process = _loader.LoadBundle("mixed");
        _rig.Until(() => process.Finished);

        Assert.Equal([0, 1, 2], process.Data!);
    }

    [Fact]
    public void SilenceIsAskedThreeTimesMore()
    {
        var requests = 0;
        // Counts the requests but never answers, so the loader has to run into its time limit.
        _server.RegisterHandler<MessageBundleRequest>(NetMasterNetworkMessageTypes.BundleRequest, (_, _) => requests++);
        var process = _loader.LoadBundle("lost");
        // After 19 seconds the loader is still trying; by 22 it has given up with "Timeout". The 4
        // requests are the first one and three repeats.
        _rig.Run(19);
        Assert.False(process.Finished);
        _rig.Run(3);

        Assert.Equal((4, "Timeout"), (requests, process.Error));
    }

    [Fact]
    public void AManifestThatLeadsOutOfItsFolderIsRefused()
    {
        Serve("""{ "Bundles": { "../config/ConfigMaster": { "CRC": 7 } } }""");

        // The refusal does not come out of Initialize as an exception; the rig collects it, and
        // TakeError picks it up by its type.
        Assert.Contains("../config/ConfigMaster", _rig.TakeError<InvalidDataException>().Message);
    }
}
