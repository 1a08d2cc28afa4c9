/*
 * Loads the manifest and the bundles it names into memory once, and answers requests from there.
 * Initialize registers the handlers and the sending coroutine only after loading, so no request
 * meets a half-filled cache. A manifest request is answered at once, while a bundle request only
 * adds a SendInfo to _sendInfo. SendBundlesProcess works through that list whenever it resumes, as
 * far as the connections can take more.
 */
using System.Text;
using Core.ErrorHandling;
using Core.Serialization;

namespace App;

/// <summary>Serves the bundles in the master's folder "Bundles", as they were when it started, in parts that fit into a message.</summary>
public class ServerAssetStorage(
    World world,
    INetServer server,
    IErrorHandler errorHandler,
    ISerializer serializer,
    IProcessAggregator processAggregator
) : IInitializable, IDisposable
{
    /// <summary>
    /// The size at which bundles are cut: 150000 bytes become parts of 65415, 65415 and 19170. Each
    /// part also carries the bundle's name, so this and LongestName share the room in one frame.
    /// </summary>
    public const int MaxPartSize = 65415;

    /// <summary>No further part is queued for a connection that has more than this waiting.</summary>
    const int MaxUnsentBytes = 4 * MaxPartSize;

    // These limits follow from the maximum frame size.
    const int LongestName = 108;
    const int LargestManifest = 65527;

    /// <summary>
    /// Each bundle's parts in order, the list index being the part index on the wire. Every
    /// SendInfo for a bundle uses the same arrays, so they must not be changed.
    /// </summary>
    readonly Dictionary<string, List<byte[]>> _bundlesCache = [];
    readonly MessageBundlePart _messageBundlePart = new();
    readonly MessageBytes _messageBytes = new();
    readonly List<SendInfo> _sendInfo = [];
    BundlesManifest _manifest = new();
    byte[] _manifestData = [];

    public string BundlesPath { get; } = world.Host.Folders.Beside("Bundles");

    string ManifestPath => $"{BundlesPath}/bundlesManifest.json";

    public void Initialize()
    {
        if (!File.Exists(ManifestPath))
        {
            LoggerAssetStorage.LogInfo($"There are no bundles to serve: there is no {ManifestPath}");
            return;
        }
        // An error in any bundle skips the registrations below, so either the whole manifest is
        // served or nothing is.
        try
        {
            LoadManifest();
            LoadBundlesToCache();
            server.RegisterHandler<MessageBundleRequest>(NetMasterNetworkMessageTypes.BundleRequest, HandleReceiveBundleRequest);
            server.RegisterHandler<EmptyMessage>(NetMasterNetworkMessageTypes.BundleManifestRequest, HandleReceiveManifestRequest);
            processAggregator.RegisterIEnumerateProcessor(SendBundlesProcess());
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
        }
    }

    public void Dispose()
    {
        server.UnregisterHandler(NetMasterNetworkMessageTypes.BundleRequest);
        server.UnregisterHandler(NetMasterNetworkMessageTypes.BundleManifestRequest);
        processAggregator.Uninit();
    }

    void LoadManifest()
    {
        _manifestData = File.ReadAllBytes(ManifestPath);
        if (_manifestData.Length > LargestManifest)
            throw new InvalidDataException(
                $"{ManifestPath} is too large to be sent: {_manifestData.Length} bytes, and {LargestManifest} fit."
            );
        _manifest = serializer.Deserialize<BundlesManifest>(_manifestData) ?? new();
    }

    void LoadBundlesToCache()
    {
        foreach (var name in _manifest.Bundles.Keys)
        {
            // Checked before the name is used in a path. The limit counts UTF-8 bytes, not
            // characters: 54 letters of two bytes each just fit.
            if (!BundlesInfo.IsFileName(name) || Encoding.UTF8.GetByteCount(name) > LongestName)
                throw new InvalidDataException(
                    $"{ManifestPath} has a bundle \"{name}\", but a bundle's name must be a file name of at most {LongestName} bytes."
                );
            _bundlesCache[name] = [.. File.ReadAllBytes($"{BundlesPath}/{name}").Chunk(MaxPartSize)];
        }
    }

    void HandleReceiveManifestRequest(INetPeer peer, EmptyMessage message)
    {
        _messageBytes.value = _manifestData;
        peer.Send(NetMasterNetworkMessageTypes.BundleManifestRequest, _messageBytes);
    }

    void HandleReceiveBundleRequest(INetPeer peer, MessageBundleRequest request)
    {
        // A repeated request is ignored while the bundle is still in the list; later it starts
        // again from part 0. An unknown name gets no answer, so the client runs into its timeout.
        var isBeingSent = _sendInfo.Exists(send => send.Peer.Id == peer.Id && send.BundleName == request.BundleName);
        if (!isBeingSent && _bundlesCache.TryGetValue(request.BundleName, out var parts))
            _sendInfo.Add(new SendInfo(peer, request.BundleName, parts));
    }

    IEnumerator SendBundlesProcess()
    {
        while (true)
        {
            // Keeps making rounds until one sends nothing, because the rest is finished, backed up
            // or held by congestion. The yield then lets other work run.
            while (SendNextParts()) { }
            yield return null;
        }
    }

    /// <summary>Sends one part of each bundle whose connection has drained, which interleaves them. False if nothing was sent.</summary>
    bool SendNextParts()
    {
        var hasSent = false;
        // Runs backwards so that RemoveAt doesn't make the loop skip an entry.
        for (var i = _sendInfo.Count - 1; i >= 0; i--)
        {
            var send = _sendInfo[i];
            // A backed-up connection keeps its place in the list, but a closed one falls through
            // to removal. The test precedes the send: with exactly 261660 bytes waiting, one more
            // part still goes out.
            if (send.Peer.IsConnected && (send.Peer.UnsentBytes > MaxUnsentBytes || server.IsCongested))
                continue;
            if (send.Peer.IsConnected && send.IndexPart < send.Parts.Count)
            {
                hasSent = true;
                _messageBundlePart.BundleName = send.BundleName;
                _messageBundlePart.CurrentIndexPart = send.IndexPart;
                // The number of parts, not of bytes; the client sizes its array by it.
                // File.ReadAllBytes refuses files over 2 GB, which is fewer than 33000 parts, so
                // the cast can't overflow.
                _messageBundlePart.Length = (ushort)send.Parts.Count;
                _messageBundlePart.Data = send.Parts[send.IndexPart++];
                send.Peer.Send(NetMasterNetworkMessageTypes.BundleRequest, _messageBundlePart);
            }
            else
            {
                _sendInfo.RemoveAt(i);
            }
        }
        return hasSent;
    }

    sealed class SendInfo(INetPeer peer, string bundleName, List<byte[]> parts)
    {
        /// <summary>
        /// The next part to send. Once it equals Parts.Count, the following round removes the
        /// entry.
        /// </summary>
        public ushort IndexPart;
        public readonly INetPeer Peer = peer;
        public readonly string BundleName = bundleName;
        public readonly List<byte[]> Parts = parts;
    }
}
