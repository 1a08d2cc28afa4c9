namespace App;

/// <summary>Which bundles there are, by their names, and what each of them holds at the moment.</summary>
public class BundlesManifest
{
    public Dictionary<string, BundlesInfo> Bundles = [];
}
