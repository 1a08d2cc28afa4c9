namespace Engine;

/// <summary>Shows a stiff mesh.</summary>
public sealed class MeshRenderer : Renderer
{
    /// <summary>The mesh, or null to show nothing.</summary>
    public Mesh? Mesh { get; set; }

    /// <inheritdoc/>
    public override Bounds Bounds => Mesh?.Bounds.Transform(Matrix) ?? Bounds.Empty;

    internal override void Draw(DrawList list, in View view)
    {
        if (Mesh is { } mesh)
            list.Add(mesh, Materials, Matrix, Bounds.Center);
    }
}
