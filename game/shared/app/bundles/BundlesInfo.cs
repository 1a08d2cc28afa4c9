namespace App;

public class BundlesInfo
{
    /// <summary>The checksum of the bundle's content.</summary>
    public uint CRC;

    public string Name = "";

    /// <summary>Bundles are stored in files of their names, which come from outside: a name may never lead out of its folder.</summary>
    public static bool IsFileName(string name) =>
        name.Length > 0
        && name is not ("." or "..")
        && !name.AsSpan().ContainsAny(Path.GetInvalidFileNameChars())
        && !name.AsSpan().ContainsAny("/\\:");
}
