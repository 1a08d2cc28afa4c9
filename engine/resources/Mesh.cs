using System.Numerics;

namespace Engine;

/// <summary>
/// Triangles and what their corners carry. Never changes, so that all worlds share it. Seen from its front, a triangle's
/// corners run clockwise. Lists that a mesh has no use for are empty, the others hold one entry a corner point.
/// </summary>
public sealed class Mesh
{
    /// <summary>A mesh of points and of triangles, three indices each. Without parts given it is one part.</summary>
    public Mesh(string name, Vector3[] positions, int[] triangles, params MeshPart[] parts)
    {
        Name = name;
        Positions = positions;
        Triangles = triangles;
        Parts = parts.Length > 0 ? parts : [new MeshPart(0, triangles.Length)];
        Bounds = Bounds.Of(positions);
    }

    /// <summary>The name it has in its file.</summary>
    public string Name { get; }

    /// <summary>The corner points.</summary>
    public ReadOnlyMemory<Vector3> Positions { get; }

    /// <summary>Directions away from the surface, of length 1.</summary>
    public ReadOnlyMemory<Vector3> Normals { get; init; }

    /// <summary>Colours, as on a screen, that the material's are multiplied with; baked shade lies here.</summary>
    public ReadOnlyMemory<Color> Colors { get; init; }

    /// <summary>Places on the texture; (0, 0) is its upper left corner.</summary>
    public ReadOnlyMemory<Vector2> Uvs { get; init; }

    /// <summary>Four places in <see cref="Bones"/> for each corner point.</summary>
    public ReadOnlyMemory<byte> Joints { get; init; }

    /// <summary>How much each of the four joints moves the point; together 1.</summary>
    public ReadOnlyMemory<Vector4> Weights { get; init; }

    /// <summary>The bones that move this mesh; empty for a stiff one.</summary>
    public ReadOnlyMemory<Bone> Bones { get; init; }

    /// <summary>Three places in <see cref="Positions"/> a triangle.</summary>
    public ReadOnlyMemory<int> Triangles { get; }

    /// <summary>The parts, each drawn with a material of its own.</summary>
    public ReadOnlyMemory<MeshPart> Parts { get; }

    /// <summary>The box around all points.</summary>
    public Bounds Bounds { get; }

    /// <summary>Metres from a bone to the farthest point that it alone could carry: skinned points are never further from all bones.</summary>
    internal float BoneReach => field > 0 ? field : field = MeasureReach();

    float MeasureReach()
    {
        var farthest = 0.001f;
        for (var i = 0; i < Joints.Length; i++)
            if (Weights.Span[i / 4][i % 4] > 0.01f)
                farthest = MathF.Max(farthest, Vector3.Transform(Positions.Span[i / 4], Bones.Span[Joints.Span[i]].ToBone).Length());
        return farthest;
    }
}

/// <summary>A run of <see cref="Mesh.Triangles"/> that is drawn with one material.</summary>
public readonly record struct MeshPart(int FirstIndex, int IndexCount);

/// <summary>A bone by the name of its object, and the matrix that takes the resting mesh into the bone's space.</summary>
public readonly record struct Bone(string Name, Matrix4x4 ToBone);
