namespace App;

/// <summary>Bundles by their names; the letter case doesn't matter.</summary>
public interface IAssetsStorage
{
    /// <summary>Sets the list of available bundles. Call it before loading any.</summary>
    void SetRemoteManifest(BundlesManifest manifest);

    /// <summary>The newest content of the bundle. Fails for one that the manifest doesn't name.</summary>
    AssetBundleLoadProcess LoadBundle(string bundleName);

    /// <summary>Loads the cached copy, even if it is outdated.</summary>
    AssetBundleLoadProcess LoadBundleLocal(string bundleName);

    bool CanLoadImmediately(string bundleName);
    bool ExistInManifest(string bundleName);
}
