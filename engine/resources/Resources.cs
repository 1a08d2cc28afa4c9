namespace Engine;

/// <summary>One world's view of the library: the same path gives the same object each time.</summary>
public sealed partial class Resources
{
    readonly World _world;
    readonly Dictionary<string, object> _loaded = [];

    internal Resources(World world) => _world = world;

    /// <summary>
    /// The resource of a path ("/" between names, no extension, exact case), or null if there is none or it is of another kind.
    /// A component type asks for that component on a template's root.
    /// </summary>
    public T? Load<T>(string path) where T : class
    {
        if (!_loaded.TryGetValue(path, out var resource))
        {
            resource = Make(path);
            if (resource is not null)
                _loaded[path] = resource;
        }
        return resource switch
        {
            T found => found,
            SceneObject template => template.Get<T>(),
            _ => LoadFile<T>(path),
        };
    }

    object? Make(string path)
    {
        if (_world.Host.Library.GetTemplate(path) is { } build)
            return _world.MakePrototype(path[(path.LastIndexOf('/') + 1)..], build);
        return _world.Host.Library.GetSettings(path)?.Invoke(this);
    }

    T? LoadFile<T>(string path) where T : class => null;

    internal void FreeUnused()
    {
    }
}
