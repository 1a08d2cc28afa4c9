using System.Numerics;

namespace Engine;

/// <summary>
/// All that one view shows, sorted and packed for a graphics card. Keep one for each view and fill it anew for each picture:
/// once it has grown it allocates nothing.
/// </summary>
public sealed class DrawList
{
    /// <summary>What hides things behind it, equal things together.</summary>
    public ReadOnlySpan<DrawBatch> Solid => throw new NotImplementedException();

    /// <summary>What lets things shine through, the farthest first.</summary>
    public ReadOnlySpan<DrawBatch> Clear => throw new NotImplementedException();

    /// <summary>From mesh to world for each copy that a batch draws.</summary>
    public ReadOnlySpan<Matrix4x4> Places => throw new NotImplementedException();

    /// <summary>From the resting mesh to the world for each bone of each skinned mesh.</summary>
    public ReadOnlySpan<Matrix4x4> Bones => throw new NotImplementedException();

    /// <summary>Corner points, in the world, of all that has no mesh: sprites, lines, trails, particles.</summary>
    public ReadOnlySpan<Vertex> Vertices => throw new NotImplementedException();

    /// <summary>Three places in <see cref="Vertices"/> a triangle.</summary>
    public ReadOnlySpan<int> Triangles => throw new NotImplementedException();

    /// <summary>Fills the list with what a view sees of a world now; for a shadow map, with what casts shadows only.</summary>
    public void Fill(World world, in View view, bool shadowsOnly = false) => throw new NotImplementedException();
}

/// <summary>One call to the graphics card: some copies of a part of a mesh, or a run of <see cref="DrawList.Triangles"/>.</summary>
public readonly record struct DrawBatch
{
    /// <summary>The mesh, or null where the triangles lie in the draw list.</summary>
    public Mesh? Mesh { get; init; }

    /// <summary>The first index, in the mesh's triangles or in the list's.</summary>
    public int FirstIndex { get; init; }

    /// <summary>How many indices: three a triangle.</summary>
    public int IndexCount { get; init; }

    /// <summary>The material to draw with.</summary>
    public Material Material { get; init; }

    /// <summary>Drawn in place of the material's main texture, unless null.</summary>
    public Texture? Texture { get; init; }

    /// <summary>The first of <see cref="DrawList.Places"/>. What has no mesh stands in the world already and has none.</summary>
    public int FirstPlace { get; init; }

    /// <summary>How many copies to draw.</summary>
    public int PlaceCount { get; init; }

    /// <summary>The first of <see cref="DrawList.Bones"/>; they take its points to the world, in place of a matrix in Places. −1 for a stiff mesh.</summary>
    public int FirstBone { get; init; }
}

/// <summary>A corner point that stands in the world.</summary>
public readonly record struct Vertex(Vector3 Position, Color Color, Vector2 Uv);
