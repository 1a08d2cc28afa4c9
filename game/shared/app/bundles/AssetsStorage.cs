/*
 * Serves bundles from memory, from a disk cache or from a remote loader, in that order of
 * preference. LoadBundle compares the checksums of two manifests: the remote one says what is
 * current, the local one what is stored on disk. Every real load goes through Start, which shares
 * a running load between callers and stores the result when it finishes. SetRemoteManifest has to
 * come first, since LoadBundle throws for names missing from that manifest.
 */
using Core.ErrorHandling;
using Core.Serialization;

namespace App;

public class LoggerAssetStorage : Logger<LoggerAssetStorage>;

/// <summary>Caches bundles on disk and downloads one again only when its checksum changes.</summary>
public class AssetsStorage : IAssetsStorage
{
    readonly string _manifestPath;
    readonly Library _library;
    readonly ISerializer _serializer;
    readonly ICrashReports _analyticsManager;
    readonly DiskBundleLoader _diskBundleLoader;
    readonly IBundleLoader _remoteBundleLoader;
    /// <summary>
    /// Opened bundles by lower-case name. A newer download replaces the entry, and a failed one
    /// leaves it alone.
    /// </summary>
    readonly Dictionary<string, Bundle> _bundlesCache = [];
    /// <summary>
    /// Only running loads, so that two requests for a bundle share one process.
    /// </summary>
    readonly Dictionary<string, AssetBundleLoadProcess> _loadingProcesses = [];

    /// <summary>Without a remote loader, bundles are read from the game's content.</summary>
    public AssetsStorage(World world, ISerializer serializer, ICrashReports analyticsManager, IBundleLoader? remoteBundleLoader = null)
    {
        _library = world.Host.Library;
        _serializer = serializer;
        _analyticsManager = analyticsManager;
        var bundlesPath = $"{world.Host.Folders.User}/Bundles";
        _manifestPath = $"{bundlesPath}/bundlesManifest.json";
        _diskBundleLoader = new DiskBundleLoader(bundlesPath);
        _remoteBundleLoader = remoteBundleLoader ?? new ResourcesFolderBundleLoader(world.Resources);
        // Must come after the manifest path and the serializer are set, as reading uses both.
        LocalManifest = ReadLocalManifest();
    }

    public BundlesManifest RemoteManifest { get; private set; } = new();

    /// <summary>
    /// The object stays the same, but its entries change whenever a download has been stored.
    /// </summary>
    public BundlesManifest LocalManifest { get; }

    public void SetRemoteManifest(BundlesManifest manifest) => RemoteManifest = manifest;

    public AssetBundleLoadProcess LoadBundle(string bundleName)
    {
        if (string.IsNullOrEmpty(bundleName))
            throw new KeyNotFoundException("Bundle name isNullOrEmpty");

        // Names are looked up in lower case, so with an ordinary dictionary the manifest's keys
        // must be lower case too.
        var name = bundleName.ToLowerInvariant();
        if (!RemoteManifest.Bundles.TryGetValue(name, out var remote))
            throw new KeyNotFoundException($"Not found bundle: {name} from remoteManifest");
        // Done before any loading, so that a name unfit for a file throws here and not after a
        // download.
        var file = _diskBundleLoader.GetBundlePath(name);

        // A damaged cached copy is treated as missing.
        if (
            LocalManifest.Bundles.TryGetValue(name, out var local)
            && local.CRC == remote.CRC
            && LoadBundleLocal(name) is { State: not LoadingState.Failed } stored
        )
            return stored;
        // Reached when the stored copy is missing, outdated or unreadable. With checksum 5 stored
        // and 7 in the remote manifest, for example, the bundle is downloaded.
        return _loadingProcesses.GetValueOrDefault(name)
            ?? Start(name, _remoteBundleLoader, process => HandleFinishedRemoteLoadingProcess(process, file, remote.CRC));
    }

    /// <summary>
    /// A name missing from the local manifest gives a failed process and not an exception, even if
    /// a file of that name exists. Otherwise memory is tried first, then a running load, then the
    /// disk.
    /// </summary>
    public AssetBundleLoadProcess LoadBundleLocal(string bundleName)
    {
        if (string.IsNullOrEmpty(bundleName))
            throw new KeyNotFoundException("Bundle name can't be null");
        var name = bundleName.ToLowerInvariant();
        var process = new AssetBundleLoadProcess(name);
        if (!LocalManifest.Bundles.ContainsKey(name))
            process.LoadFailed($"Not found in manifest: {name}");
        else if (_bundlesCache.TryGetValue(name, out var bundle))
            process.LoadComplete(bundle);
        else
            process = _loadingProcesses.GetValueOrDefault(name) ?? Start(name, _diskBundleLoader, HandleFinishedDiskLoadingProcess);
        return process;
    }

    /// <summary>
    /// Ignores manifests and checksums, so LoadBundle may still have to download after this returns
    /// true.
    /// </summary>
    public bool CanLoadImmediately(string bundleName)
    {
        var name = bundleName.ToLowerInvariant();
        return _bundlesCache.ContainsKey(name) || _diskBundleLoader.CanLoadImmediately(name);
    }

    public bool ExistInManifest(string bundleName) => RemoteManifest.Bundles.ContainsKey(bundleName.ToLowerInvariant());

    /// <summary>
    /// Callers first check that no load of this name is running, because Add throws for a
    /// duplicate.
    /// </summary>
    AssetBundleCreateProcess Start(string name, IBundleLoader loader, Action<AssetBundleLoadProcess> handleFinished)
    {
        var process = new AssetBundleCreateProcess(loader.LoadBundle(name), _library);
        _loadingProcesses.Add(name, process);
        // Registered before the other handler, so the name is free again by the time the result is
        // processed, and a failed load can be retried.
        process.OnFinished += finished => _loadingProcesses.Remove(name);
        process.OnFinished += handleFinished;
        // Comes last because a disk load finishes inside this call, and the handlers and the
        // dictionary entry must already be in place. The caller may therefore receive a finished
        // process.
        process.Start();
        return process;
    }

    void HandleFinishedDiskLoadingProcess(AssetBundleLoadProcess process) => Cache(process, nameof(HandleFinishedDiskLoadingProcess));

    void HandleFinishedRemoteLoadingProcess(AssetBundleLoadProcess process, string file, uint crc)
    {
        // The manifest is written last, so that it never lists an incomplete file.
        if (!Cache(process, nameof(HandleFinishedRemoteLoadingProcess)) || !TryWrite(file, ((AssetBundleCreateProcess)process).BundleData!))
            return;
        // The checksum comes from the manifest entry found when the load was requested, so
        // replacing the remote manifest meanwhile doesn't give old bytes a new checksum. If the
        // write below fails, the entry holds only for this run.
        LocalManifest.Bundles[process.Name] = new BundlesInfo { Name = process.Name, CRC = crc };
        TryWrite(_manifestPath, _serializer.Serialize(LocalManifest));
    }

    /// <summary>Writes a cache file. If that fails the bundle is still used, and is loaded again next time.</summary>
    static bool TryWrite(string file, byte[] content)
    {
        try
        {
            StoredFile.Write(file, content);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LoggerAssetStorage.LogWarning($"{file} can't be written. {error.Message}");
            return false;
        }
    }

    /// <summary>
    /// Returns whether there is a bundle. For the remote handler, true also means that BundleData
    /// is set, since the bundle was opened from it.
    /// </summary>
    bool Cache(AssetBundleLoadProcess process, string handler)
    {
        if (process.Bundle is { } bundle)
            _bundlesCache[process.Name] = bundle;
        else
            _analyticsManager.SendCrashReport(process.Error, $"{handler}. Failed load bundle: {process.Name}.\nError: {process.Error}\n");
        return process.Bundle is not null;
    }

    BundlesManifest ReadLocalManifest()
    {
        // Creates an empty manifest on the first run. If even that can't be written, the read
        // below throws an IOException and the method still returns an empty manifest.
        if (!File.Exists(_manifestPath))
            TryWrite(_manifestPath, _serializer.Serialize(new BundlesManifest()));
        try
        {
            return _serializer.Deserialize<BundlesManifest>(File.ReadAllBytes(_manifestPath)) ?? new();
        }
        catch (Exception error) when (error is SerializationException or IOException or UnauthorizedAccessException)
        {
            LoggerAssetStorage.LogWarning($"{_manifestPath} can't be read, so stored bundles will be loaded again. {error.Message}");
            return new();
        }
    }
}
