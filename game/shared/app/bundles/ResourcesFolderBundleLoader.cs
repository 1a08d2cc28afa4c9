namespace App;

/// <summary>The bundles that came with the game, each a file of its name at the top of the content folder.</summary>
public class ResourcesFolderBundleLoader(Resources resources) : IBundleLoader
{
    public AssetBundleDataLoadProcess LoadBundle(string bundleName)
    {
        var process = new AssetBundleDataLoadProcess(bundleName);
        process.LoadComplete(
            resources.Library.Load<byte[]>(bundleName) ?? throw new FileNotFoundException($"The game's content has no bundle {bundleName}")
        );
        return process;
    }

    public bool CanLoadImmediately(string bundleName) => true;
}
