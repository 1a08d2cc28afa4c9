/*
 * Looks up resources by short name instead of full path. The first lookup indexes the library's
 * paths, and each request then loads the candidates under that name. Exactly one must load: none
 * or several raise an ArgumentException.
 */
namespace App;

/// <summary>Finds the application's resources by the last name of their path.</summary>
public interface IResourceHolder
{
    /// <summary>Returns null if the named resource is not a template.</summary>
    SceneObject? GetPrefabByName(string name);

    object GetResourceByName(string name);
}

public class ResourceHolder(World world) : IResourceHolder
{
    ILookup<string, string>? _paths;

    public SceneObject? GetPrefabByName(string name)
    {
        // Removes the extension, since the index is searched by the name without it.
        name = name.Replace(".prefab", "");
        return Find(name, "Not find prefab for name: ") as SceneObject;
    }

    public object GetResourceByName(string name) => Find(name, "Not find Resource for name: ");

    object Find(string name, string complaint)
    {
        // Built once, so paths added later are not found. "ui/icons/Gold" is filed under "Gold";
        // without a slash, LastIndexOf gives -1 and the whole path is the key.
        _paths ??= world.Host.Library.Paths.ToLookup(path => path[(path.LastIndexOf('/') + 1)..]);
        // Paths that load as nothing are dropped, and two hits are enough to prove ambiguity.
        var found = _paths[name].Select(Load).OfType<object>().Take(2).ToArray();
        return found switch
        {
            [var only] => only,
            [] => throw new ArgumentException(complaint + name),
            _ => throw new ArgumentException(
                complaint + name,
                new ArgumentException($"Several have it: {string.Join(", ", _paths[name])}")
            ),
        };
    }

    object? Load(string path)
    {
        var resources = world.Resources;
        // The first type that loads wins, so the order matters.
        return resources.Load<object>(path)
            ?? resources.Load<Model>(path)
            ?? resources.Load<Sprite>(path)
            ?? resources.Load<Font>(path)
            ?? resources.Load<SoundClip>(path)
            ?? (object?)resources.Load<string>(path);
    }
}
