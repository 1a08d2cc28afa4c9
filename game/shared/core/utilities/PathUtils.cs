namespace EngineCore.Utils;

/// <summary>Paths with "/" on every system.</summary>
public static class PathUtils
{
    public static string Normalize(string? path)
    {
        if (string.IsNullOrWhiteSpace(path))
            return "";
        path = path.Replace('\\', '/');
        while (path.Contains("//"))
            path = path.Replace("//", "/");
        return path;
    }

    /// <summary>The relative path from a root folder, such as c/d.txt or ../x.</summary>
    public static string MakeRelative(string root, string path)
    {
        if (!Path.IsPathRooted(root))
            throw new ArgumentException($"root path is not absolute : '{root}'");
        path = Normalize(path);
        if (!Path.IsPathRooted(path))
            return path;
        var way = new Uri(Normalize(root + "/fake")).MakeRelativeUri(new Uri(path));
        return Uri.UnescapeDataString(way.OriginalString);
    }

    public static string MakeFull(string root, string path)
    {
        path = Normalize(path);
        return Path.IsPathRooted(path) ? path : Path.Combine(Normalize(root), path);
    }

    /// <summary>A later absolute part replaces what came before it.</summary>
    public static string Combine(params string?[] chunks) =>
        Normalize(Path.Combine([.. chunks.Where(chunk => !string.IsNullOrEmpty(chunk)).OfType<string>()]));

    /// <summary>A blank extension removes the old one.</summary>
    public static string ReplaceExtension(string file, string ext)
    {
        ArgumentNullException.ThrowIfNull(ext);
        ext = ext.TrimStart('.');
        return Path.ChangeExtension(file, ext.IsBlank() ? null : ext);
    }

    /// <summary>The path or the nearest folder above it that exists.</summary>
    public static string? GetExistingDirectoryName(string? path)
    {
        while (!string.IsNullOrEmpty(path) && !Directory.Exists(path))
            path = Path.GetDirectoryName(path);
        return path;
    }
}
