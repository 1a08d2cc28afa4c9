/*
 * Turns the loading of a bundle's bytes into the loading of a usable bundle. The create process
 * waits for the data process, opens the bytes through the library and then finishes itself,
 * passing on the outcome.
 */
namespace App;

/// <summary>The bytes of a bundle.</summary>
public class AssetBundleDataLoadProcess(string name) : LoadProcess<AssetBundleDataLoadProcess, byte[]>(name)
{
    public byte[]? Data => Content;
    protected override string ContentName => "Bundle data";
}

public class AssetBundleLoadProcess(string name) : LoadProcess<AssetBundleLoadProcess, Bundle>(name)
{
    public Bundle? Bundle => Content;
    protected override string ContentName => "Bundle";
}

/// <summary>Opens a bundle once its bytes are there.</summary>
public class AssetBundleCreateProcess(AssetBundleDataLoadProcess loadingDataProcess, Library library)
    : AssetBundleLoadProcess(loadingDataProcess.Name)
{
    /// <summary>What the bundle was made from.</summary>
    public byte[]? BundleData { get; private set; }

    /// <summary>
    /// Call it once, after attaching listeners, because it may finish before returning. Bytes that
    /// are already there must be handled directly, since their OnFinished won't be raised again.
    /// </summary>
    public void Start()
    {
        if (loadingDataProcess.Finished)
            HandleFinishedLoadingData(loadingDataProcess);
        else
            loadingDataProcess.OnFinished += HandleFinishedLoadingData;
    }

    void HandleFinishedLoadingData(AssetBundleDataLoadProcess process)
    {
        // Does nothing if Start called this method directly, as removing an absent handler is
        // harmless.
        process.OnFinished -= HandleFinishedLoadingData;
        BundleData = process.Data;
        if (BundleData is not null && library.OpenBundle(BundleData) is { } bundle)
            LoadComplete(bundle);
        else
            LoadFailed(process.Error);
    }
}
