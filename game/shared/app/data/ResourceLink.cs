namespace App;

/// <summary>A lazily loaded reference to a resource by path, so a server never loads pictures.</summary>
public sealed class ResourceLink<T>(string path, Resources resources)
    where T : class
{
    public string Path { get; } = path;

    /// <summary>Null if there is no such resource, or one of another kind.</summary>
    public T? Value => resources.Load<T>(Path);

    public override string ToString() => Path;
}
