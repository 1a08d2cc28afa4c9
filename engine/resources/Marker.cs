using System.Text.Json.Nodes;

namespace Engine;

/// <summary>Says what kind of place or thing an object of a model file is. See <see cref="Library.AddMarker"/>.</summary>
public sealed class Marker : Component
{
    /// <summary>The kind that its file gives it.</summary>
    public string Kind { get; internal set; } = "";

    internal JsonObject Extras { get; set; } = [];

    /// <summary>A text that its file adds under a name, or null.</summary>
    public string? GetText(string name) => Extras[name]?.GetValue<string>();

    /// <summary>A number that its file adds under a name.</summary>
    public float GetNumber(string name, float otherwise = 0) => Extras[name]?.GetValue<float>() ?? otherwise;
}
