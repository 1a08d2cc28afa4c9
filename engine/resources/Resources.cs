namespace Engine;

/// <summary>One world's view of the library: the same path gives the same object each time.</summary>
public sealed class Resources
{
    readonly World _world;
    readonly Dictionary<string, object> _made = [];
    readonly List<string> _making = [];
    readonly Dictionary<(string Path, Type Type), object> _files = [];

    internal Resources(World world) => _world = world;

    /// <summary>The library that resources are loaded from.</summary>
    public Library Library => _world.Host.Library;

    /// <summary>
    /// The resource of a path ("/" between names, no extension, exact case), or null if there is none or it is of another kind.
    /// A component type asks for that component on a template's root.
    /// </summary>
    public T? Load<T>(string path)
        where T : class
    {
        if (!_made.TryGetValue(path, out var resource) && Make(path) is { } made)
            _made[path] = resource = made;
        return resource switch
        {
            T found => found,
            SceneObject template => template.Get<T>(),
            _ => LoadFile<T>(path),
        };
    }

    object? Make(string path)
    {
        var build = Library.GetTemplate(path);
        var make = Library.GetSettings(path);
        if (build is null && make is null)
            return null;
        if (_making.Contains(path))
            throw new InvalidOperationException(
                $"Circular dependency: {string.Join(" → ", _making.SkipWhile(making => making != path).Append(path))}."
            );
        _making.Add(path);
        try
        {
            return build is not null ? _world.MakePrototype(Library.NameOf(path), build) : make!(this);
        }
        // Settings loaders name their own files in errors, so only template errors are wrapped.
        catch (Exception error) when (build is not null)
        {
            throw new InvalidOperationException($"{path} could not be made: {error.Message}", error);
        }
        finally
        {
            _making.RemoveAt(_making.Count - 1);
        }
    }

    T? LoadFile<T>(string path)
        where T : class
    {
        if (_files.TryGetValue((path, typeof(T)), out var known))
            return (T)known;
        var file = _world.Host.Library.Load<T>(path);
        if (file is Font font)
        {
            // Each world gets one permanent copy of a font, so that all its labels share the same fallbacks.
            _made[path] = font = font.Copy();
            return (T)(object)font;
        }
        if (file is not null)
            _files.Add((path, typeof(T)), file);
        return file;
    }

    /// <summary>Drops a resource that was loaded from a file. It stays valid for those who still use it.</summary>
    public void Release(string path)
    {
        foreach (var key in _files.Keys)
            if (key.Path == path)
                _files.Remove(key);
    }

    internal void FreeUnused() => _files.Clear();
}
