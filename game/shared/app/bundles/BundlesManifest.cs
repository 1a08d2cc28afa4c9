namespace App;

/// <summary>The available bundles and their checksums, by name.</summary>
public class BundlesManifest
{
    public Dictionary<string, BundlesInfo> Bundles = [];
}
