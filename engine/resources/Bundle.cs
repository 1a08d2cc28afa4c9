using System.IO.Compression;

namespace Engine;

/// <summary>A packed set of resources that is not part of the content folder. See <see cref="Library.OpenBundle"/>.</summary>
public sealed class Bundle
{
    readonly Library _library;
    readonly ZipArchive _zip;
    readonly Dictionary<(string Path, Type Type), object> _loaded = [];

    internal Bundle(Library library, ZipArchive zip)
    {
        _library = library;
        _zip = zip;
        Paths = [.. zip.Entries.Select(entry => entry.FullName)];
    }

    /// <summary>The paths of all that it holds, extensions included.</summary>
    public IReadOnlyList<string> Paths { get; }

    /// <summary>
    /// The resource at a path, or null if there is none or no registered format reads it as this type. Returns the same object each time.
    /// </summary>
    public T? Load<T>(string path)
        where T : class
    {
        if (_loaded.TryGetValue((path, typeof(T)), out var known))
            return (T)known;
        // A bundle's files may have any extension.
        var read = _library.FindFormat<T>(Path.GetExtension(path)) ?? _library.FindFormat<T>(null);
        if (read is null || _zip.GetEntry(path) is not { } entry)
            return null;
        var bytes = new byte[entry.Length];
        using (var data = entry.Open())
            data.ReadExactly(bytes);
        var loaded = read(path, bytes);
        _loaded.Add((path, typeof(T)), loaded);
        return (T)loaded;
    }
}
