namespace Engine;

/// <summary>What all elements of an object and below it have in common.</summary>
public sealed class Group : Component
{
    /// <summary>Opacity, times that of the groups above.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>False if pointers pass through the whole group.</summary>
    public bool BlocksPointer { get; set; } = true;
}
