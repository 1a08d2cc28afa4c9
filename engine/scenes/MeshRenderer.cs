namespace Engine;

/// <summary>Shows a stiff mesh.</summary>
public sealed class MeshRenderer : Renderer
{
    /// <summary>The mesh, or null to show nothing.</summary>
    public Mesh? Mesh { get; set; }

    /// <inheritdoc/>
    public override Bounds Bounds => throw new NotImplementedException();
}
