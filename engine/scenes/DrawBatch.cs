namespace Engine;

/// <summary>One draw call: instances of a submesh, or a range of <see cref="DrawList.Triangles"/>.</summary>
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

    /// <summary>
    /// The index of the first matrix in <see cref="DrawList.Places"/>. Triangles without a mesh are in world space and need none.
    /// </summary>
    public int FirstPlace { get; init; }

    /// <summary>How many copies to draw.</summary>
    public int PlaceCount { get; init; }

    /// <summary>The first of the skinning matrices in <see cref="DrawList.Bones"/>; −1 for a rigid mesh.</summary>
    public int FirstBone { get; init; }
}
