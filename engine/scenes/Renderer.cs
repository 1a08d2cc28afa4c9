namespace Engine;

/// <summary>What can be seen of an object. On a server, and wherever nobody draws, it does nothing.</summary>
public abstract class Renderer : Component
{
    private protected Renderer()
    {
    }

    /// <summary>One material for each part of what is drawn; the last one serves for all parts that have none.</summary>
    public IReadOnlyList<Material> Materials { get; set; } = [];

    /// <summary>The first material. Setting it leaves no other.</summary>
    public Material? Material
    {
        get => Materials.Count > 0 ? Materials[0] : null;
        set => Materials = value is null ? [] : [value];
    }

    /// <summary>True if it keeps the sun from what stands behind it.</summary>
    public bool CastsShadow { get; set; } = true;

    /// <summary>The box in the world that holds all of it.</summary>
    public abstract Bounds Bounds { get; }
}
