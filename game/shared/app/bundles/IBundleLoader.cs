namespace App;

/// <summary>Where the bytes of bundles come from.</summary>
public interface IBundleLoader
{
    AssetBundleDataLoadProcess LoadBundle(string bundleName);
    bool CanLoadImmediately(string bundleName);
}
