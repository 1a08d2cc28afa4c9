/*
 * Hands a mesh with its materials and matrix to the draw list, and keeps its world-space bounds
 * for culling.
 */
using System.Numerics;

namespace Engine;

/// <summary>Draws a rigid mesh.</summary>
public sealed class MeshRenderer : Renderer
{
    Bounds _bounds;

    /// <summary>The mesh, or null to show nothing.</summary>
    public Mesh? Mesh
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    }

    /// <inheritdoc/>
    public override Bounds Bounds
    {
        get
        {
            // Read for its side effect: refreshing a stale matrix calls Measure, which sets the
            // bounds returned below.
            _ = Matrix;
            return _bounds;
        }
    }

    /// <summary>
    /// Without a mesh the box is empty, which DrawList.Fill culls.
    /// </summary>
    private protected override void Measure(in Matrix4x4 matrix) => _bounds = Mesh?.Bounds.Transform(matrix) ?? Bounds.Empty;

    internal override void Draw(DrawList list, in View view)
    {
        if (Mesh is { } mesh)
            list.Add(mesh, Materials, Matrix);
    }
}
