using System.Collections.Concurrent;

namespace Engine;

public sealed partial class Library
{
    /// <summary>Without hidden files, which editors and file managers leave.</summary>
    static readonly EnumerationOptions _visibleFiles = new() { RecurseSubdirectories = true, IgnoreInaccessible = false };

    readonly List<(Type Type, string Extension, Func<string, byte[], object> Read)> _formats = [];
    readonly ConcurrentDictionary<(string Path, string? Extension, Type Type), Decoded> _decoded = [];
    readonly Dictionary<string, List<string>> _files = [];

    /// <summary>What a file was decoded to, for as long as somebody uses it.</summary>
    sealed class Decoded
    {
        public WeakReference<object>? Object;
    }

    /// <summary>
    /// Creates a library that lists the present files of a content folder, if one is given. Code can register more resources.
    /// </summary>
    public Library(string? contentFolder = null)
    {
        AddFormat(".glb", ModelFile.Read);
        AddFormat(".png", Texture.FromPng);
        AddFormat(".png", (path, bytes) => new Sprite(path, Texture.FromPng(path, bytes)));
        AddFormat(".ttf", (path, bytes) => new Font(path, bytes));
        AddFormat(".ogg", (path, bytes) => new SoundClip(path, bytes));
        AddFormat(".wav", (path, bytes) => new SoundClip(path, bytes));
        foreach (var extension in (ReadOnlySpan<string>)[".txt", ".json", ".csv", ".xml"])
            AddFormat(extension, (_, bytes) => System.Text.Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF'));
        if (contentFolder is null)
            return;
        if (!Directory.Exists(contentFolder))
            throw new DirectoryNotFoundException($"There is no content folder \"{contentFolder}\".");
        foreach (var file in Directory.EnumerateFiles(contentFolder, "*", _visibleFiles))
        {
            var path = Path.ChangeExtension(Path.GetRelativePath(contentFolder, file), null).Replace('\\', '/');
            if (!_files.TryGetValue(path, out var files))
                _files.Add(path, files = []);
            files.Add(file);
        }
    }

    /// <summary>The nearest folder "content" beside the program or above it, or null.</summary>
    public static string? FindContentFolder()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
            if (Directory.Exists(Path.Combine(at.FullName, "content")))
                return Path.Combine(at.FullName, "content");
        return null;
    }

    /// <summary>The paths of everything that can be loaded, in alphabetical order.</summary>
    public IEnumerable<string> Paths => _templates.Keys.Concat(_settings.Keys).Concat(_files.Keys).Distinct().Order(StringComparer.Ordinal);

    /// <summary>The paths of the files with an extension such as ".json", in alphabetical order.</summary>
    public IEnumerable<string> PathsOf(string extension) =>
        _files
            .Where(entry => entry.Value.Exists(file => HasExtension(file, extension)))
            .Select(entry => entry.Key)
            .Order(StringComparer.Ordinal);

    /// <summary>Registers a decoder for a file extension. It receives the path and the bytes, on any thread.</summary>
    public void AddFormat<T>(string extension, Func<string, byte[], T> read)
        where T : class => _formats.Add((typeof(T), extension, read));

    /// <summary>
    /// What a file holds, or null if there is none of this kind. Decoded once for all worlds, and kept as long as somebody uses
    /// it. Meshes, materials and clips are found below the path of their model. May be called from any thread.
    /// </summary>
    /// <param name="extension">Chooses among files that differ only in their extension, such as ".json".</param>
    public T? Load<T>(string path, string? extension = null)
        where T : class
    {
        if (typeof(T) == typeof(Mesh) || typeof(T) == typeof(Material) || typeof(T) == typeof(AnimationClip))
            return path.LastIndexOf('/') is var end and > 0 ? Load<Model>(path[..end])?.Find<T>(NameOf(path)) : null;
        if (!_files.TryGetValue(path, out var files))
            return null;
        var decoded = _decoded.GetOrAdd((path, extension, typeof(T)), static _ => new Decoded());
        lock (decoded)
        {
            if (decoded.Object is null || !decoded.Object.TryGetTarget(out var found))
            {
                found = Decode<T>(path, extension is null ? files : files.FindAll(file => HasExtension(file, extension)));
                if (found is null)
                    return null;
                decoded.Object = new WeakReference<object>(found);
            }
            return (T)found;
        }
    }

    object? Decode<T>(string path, List<string> files)
    {
        if (typeof(T) == typeof(byte[]))
            return File.ReadAllBytes(files[0]);
        foreach (var file in files)
        {
            if (FindFormat<T>(Path.GetExtension(file)) is not { } read)
                continue;
            try
            {
                return read(path, File.ReadAllBytes(file));
            }
            catch (Exception error)
            {
                throw new InvalidDataException($"The file {file} could not be read: {error.Message}", error);
            }
        }
        return null;
    }

    static bool HasExtension(string file, string extension) =>
        Path.GetExtension(file).Equals(extension, StringComparison.OrdinalIgnoreCase);

    /// <summary>The decoder of a type for a file extension; for null, the first decoder of that type.</summary>
    internal Func<string, byte[], object>? FindFormat<T>(string? extension)
    {
        foreach (var format in _formats)
            if (format.Type == typeof(T) && (extension is null || format.Extension.Equals(extension, StringComparison.OrdinalIgnoreCase)))
                return format.Read;
        return null;
    }

    /// <summary>Opens a packed set of resources, a zip archive; null if the bytes are none.</summary>
    public Bundle? OpenBundle(byte[] bytes)
    {
        try
        {
            return new Bundle(this, new System.IO.Compression.ZipArchive(new MemoryStream(bytes)));
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>Registers every model in a folder as a scene of the file's name.</summary>
    public void AddLevels(string folder)
    {
        foreach (var path in PathsOf(".glb"))
            if (path.StartsWith(folder + "/", StringComparison.Ordinal))
                AddScene(NameOf(path), scene => BuildLevel(scene, path));
    }

    /// <summary>The recipe of a scene that is a model file: decoded on a worker, then built object by object. A scene with more to it can begin with this.</summary>
    public IEnumerable<Task?> BuildLevel(Scene scene, string path)
    {
        var loading = Task.Run(() => Load<Model>(path) ?? throw new FileNotFoundException($"There is no level \"{path}\"."));
        yield return loading;
        foreach (var _ in loading.Result.Build(scene, null))
            yield return null;
    }
}
