using Engine;

namespace App;

/// <summary>A resource that data names by its path. It is loaded when somebody first asks for it, so a server never loads a picture.</summary>
public sealed class ResourceLink<T>(string path, Resources resources)
    where T : class
{
    public string Path { get; } = path;

    /// <summary>Null if there is no such resource, or one of another kind.</summary>
    public T? Value => resources.Load<T>(Path);

    public override string ToString() => Path;
}
