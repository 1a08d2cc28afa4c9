namespace Engine;

/// <summary>Says what kind of place or thing an object of a model file is. See <see cref="Library.AddMarker"/>.</summary>
public sealed class Marker : Component
{
    /// <summary>The kind that its file gives it.</summary>
    public string Kind { get; internal set; } = "";

    internal Dictionary<string, object> Values { get; set; } = [];

    /// <summary>A text that its file notes under a name, or null.</summary>
    public string? GetText(string name) => Values.GetValueOrDefault(name) as string;

    /// <summary>A number that its file notes under a name.</summary>
    public float GetNumber(string name, float otherwise = 0) => Values.GetValueOrDefault(name) as float? ?? otherwise;

    /// <summary>True if its file notes "true" under a name.</summary>
    public bool Is(string name) => Values.GetValueOrDefault(name) is true;
}
