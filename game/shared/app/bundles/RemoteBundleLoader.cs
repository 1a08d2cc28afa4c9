/*
 * Downloads bundles by name and gives the caller a process that completes later. LoadBundle stores
 * a BundleParts in _loadingProcesses and sends a request, HandleReceiveBundleMessage adds the
 * arriving parts and completes the process once none is missing, and the coroutine Process repeats
 * overdue requests or gives up. An entry stays in _loadingProcesses only while its download is
 * unfinished.
 */
namespace App;

/// <summary>Gets bundles from the master. The parts may come in any order; after a silence they are asked for again.</summary>
public class RemoteBundleLoader : IBundleLoader
{
    readonly Clock _clock;
    readonly INetClient _client;
    readonly Dictionary<string, BundleParts> _loadingProcesses = [];
    readonly MessageBundleRequest _messageBundleRequest = new();
    readonly CoroutineSystemWaitForSeconds _timer = new(0.5);

    public RemoteBundleLoader(World world, INetClient client, IProcessAggregator processAggregator)
    {
        _clock = world.Clock;
        _client = client;
        processAggregator.RegisterIEnumerateProcessor(Process());
        client.RegisterHandler<MessageBundlePart>(NetMasterNetworkMessageTypes.BundleRequest, HandleReceiveBundleMessage);
    }

    public AssetBundleDataLoadProcess LoadBundle(string bundleName)
    {
        // A second call during a download shares the first one's process and sends nothing. Once
        // the download has ended, the same name is fetched anew.
        if (_loadingProcesses.TryGetValue(bundleName, out var loading))
            return loading.LoadProcess;
        loading = new BundleParts(bundleName, _clock);
        _loadingProcesses.Add(bundleName, loading);
        SendRequestLoadBundle(bundleName);
        return loading.LoadProcess;
    }

    public bool CanLoadImmediately(string bundleName) => false;

    void SendRequestLoadBundle(string bundleName)
    {
        _messageBundleRequest.BundleName = bundleName;
        _client.Send(NetMasterNetworkMessageTypes.BundleRequest, _messageBundleRequest);
    }

    void HandleReceiveBundleMessage(MessageBundlePart part)
    {
        // Parts can still arrive after completion, because a repeated request may make the server
        // send the whole bundle again.
        if (!_loadingProcesses.TryGetValue(part.BundleName, out var loading))
            return;
        loading.AddPart(part);
        if (!loading.Completed)
            return;
        // The entry goes before completion is announced, so a LoadBundle call made from there
        // would start a new download instead of getting the finished process.
        _loadingProcesses.Remove(part.BundleName);
        loading.LoadProcess.LoadComplete(loading.MakeBundle());
    }

    IEnumerator Process()
    {
        while (true)
        {
            // ToArray picks the overdue entries first, so the loop body is free to change the
            // dictionary.
            foreach (var (name, loading) in _loadingProcesses.Where(entry => _clock.Now >= entry.Value.TimeoutTime).ToArray())
            {
                if (loading.Attempts > 0)
                {
                    loading.Attempts--;
                    loading.RestoreTimeout();
                    SendRequestLoadBundle(name);
                }
                else
                {
                    _loadingProcesses.Remove(name);
                    loading.LoadProcess.LoadFailed("Timeout");
                }
            }
            yield return _timer;
        }
    }

    sealed class BundleParts
    {
        const double Timeout = 5;

        readonly Clock _clock;
        readonly HashSet<int> _existParts = [];
        byte[][] _parts = [];

        public BundleParts(string name, Clock clock)
        {
            _clock = clock;
            LoadProcess = new AssetBundleDataLoadProcess(name);
            RestoreTimeout();
        }

        public AssetBundleDataLoadProcess LoadProcess { get; }
        public double TimeoutTime { get; private set; }
        /// <summary>
        /// Repeats left after the first request. In total silence, requests go out at about 0, 5,
        /// 10 and 15 seconds, and the load fails at about 20. A new part renews the timeout but not
        /// this count.
        /// </summary>
        public int Attempts { get; set; } = 3;
        /// <summary>
        /// Before the first part both counts are 0, so equality alone would report an empty bundle
        /// as complete.
        /// </summary>
        public bool Completed => _existParts.Count > 0 && _existParts.Count == _parts.Length;

        public void AddPart(MessageBundlePart part)
        {
            if (_existParts.Count == 0)
                _parts = new byte[part.Length][];
            // The range test comes first, so that an index outside the array never enters
            // _existParts and distorts the count. A duplicate returns here as well and doesn't
            // renew the timeout.
            if (part.CurrentIndexPart >= _parts.Length || !_existParts.Add(part.CurrentIndexPart))
                return;
            _parts[part.CurrentIndexPart] = part.Data;
            RestoreTimeout();
        }

        /// <summary>
        /// Call it only when Completed is true: a missing part is null and would add nothing, which
        /// gives a shorter bundle without an error.
        /// </summary>
        public byte[] MakeBundle()
        {
            var bundle = new MemoryStream();
            foreach (var part in _parts)
                bundle.Write(part);
            return bundle.ToArray();
        }

        public void RestoreTimeout() => TimeoutTime = _clock.Now + Timeout;
    }
}
