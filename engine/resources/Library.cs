namespace Engine;

/// <summary>
/// Everything that can be loaded by path: templates, scenes and settings that code registers, and the files of the content
/// folder. What it holds never changes while it is used, so all worlds of a process can share one.
/// </summary>
public sealed partial class Library
{
    readonly Dictionary<string, Action<SceneObject>> _templates = [];
    readonly Dictionary<string, Func<Scene, IEnumerable<Task?>>> _scenes = [];
    readonly Dictionary<string, Func<Resources, object>> _settings = [];
    readonly Dictionary<string, Action<Marker>> _markers = [];

    /// <summary>
    /// Registers a template by the function that builds its prototype and each copy. The last part of its path must be unique.
    /// </summary>
    public void AddTemplate(string path, Action<SceneObject> build)
    {
        if (_templates.Keys.FirstOrDefault(known => NameOf(known) == NameOf(path) && known != path) is { } other)
            throw new InvalidOperationException(
                $"The templates \"{other}\" and \"{path}\" would share a pool: the last segments of their paths must differ."
            );
        Add(_templates, path, build, "template");
    }

    internal static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    /// <summary>
    /// Registers a scene. The function adds its objects and yields between parts that take some milliseconds, or yields a task
    /// that must end before it goes on.
    /// </summary>
    public void AddScene(string name, Func<Scene, IEnumerable<Task?>> build) => Add(_scenes, name, build, "scene");

    /// <summary>Registers a settings object, made once for each world at first need.</summary>
    public void AddSettings(string path, Func<Resources, object> make) => Add(_settings, path, make, "settings object");

    /// <summary>Registers a handler for the objects that model files mark with a kind. It usually adds a game component.</summary>
    public void AddMarker(string kind, Action<Marker> turn) => Add(_markers, kind, turn, "marker");

    internal void Turn(Marker marker) => _markers.GetValueOrDefault(marker.Kind)?.Invoke(marker);

    internal Func<Scene, IEnumerable<Task?>> GetScene(string name) =>
        _scenes.TryGetValue(name, out var build)
            ? build
            : throw new KeyNotFoundException($"There is no scene \"{name}\". Known: {string.Join(", ", _scenes.Keys.Order())}.");

    internal Action<SceneObject>? GetTemplate(string path) => _templates.GetValueOrDefault(path);

    internal Func<Resources, object>? GetSettings(string path) => _settings.GetValueOrDefault(path);

    static void Add<T>(Dictionary<string, T> into, string path, T value, string kind)
    {
        if (!into.TryAdd(path, value))
            throw new InvalidOperationException($"There already is a {kind} \"{path}\".");
    }
}
