namespace App;

/// <summary>Bundles by their names; the letter case doesn't matter.</summary>
public interface IAssetsStorage
{
    /// <summary>Says which bundles there are now. Needed before any of them is asked for.</summary>
    void SetRemoteManifest(BundlesManifest manifest);

    /// <summary>The newest content of the bundle. Fails for one that the manifest doesn't name.</summary>
    AssetBundleLoadProcess LoadBundle(string bundleName);

    /// <summary>The copy of an earlier load, whatever its age.</summary>
    AssetBundleLoadProcess LoadBundleLocal(string bundleName);

    bool CanLoadImmediately(string bundleName);
    bool ExistInManifest(string bundleName);
}
