/*
 * Reads cached bundle files from one folder, each stored under the bundle's name. Loading is
 * synchronous, so LoadBundle returns a process that has already finished.
 */
namespace App;

/// <summary>Loads bundles from the local cache.</summary>
public class DiskBundleLoader(string bundlesPath) : IBundleLoader
{
    public AssetBundleDataLoadProcess LoadBundle(string bundleName)
    {
        var process = new AssetBundleDataLoadProcess(bundleName);
        try
        {
            process.LoadComplete(File.ReadAllBytes(GetBundlePath(bundleName)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Tells a file that exists but can't be read from one that is missing. An invalid name
            // isn't caught here and throws an ArgumentException.
            process.LoadFailed(CanLoadImmediately(bundleName) ? error.Message : $"Bundle: {bundleName} not exist");
        }
        return process;
    }

    /// <summary>
    /// The name is tested first because GetBundlePath throws for an invalid one, while this method
    /// should just answer false.
    /// </summary>
    public bool CanLoadImmediately(string bundleName) => BundlesInfo.IsFileName(bundleName) && File.Exists(GetBundlePath(bundleName));

    public string GetBundlePath(string bundleName) =>
        BundlesInfo.IsFileName(bundleName)
            ? $"{bundlesPath}/{bundleName}"
            : throw new ArgumentException($"\"{bundleName}\" is not a valid bundle name");
}
