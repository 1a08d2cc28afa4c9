using System.Numerics;

namespace Engine;

/// <summary>
/// An immutable triangle mesh that all worlds can share. Front faces are clockwise. Each attribute list is empty or has one entry per
/// vertex.
/// </summary>
public sealed class Mesh
{
    /// <summary>The most bones that a mesh can have.</summary>
    public const int MaxBones = 128;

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

    /// <summary>The vertex positions.</summary>
    public ReadOnlyMemory<Vector3> Positions { get; }

    /// <summary>The unit vertex normals.</summary>
    public ReadOnlyMemory<Vector3> Normals { get; init; }

    /// <summary>The vertex colours in display space, which multiply the material's and hold the baked ambient occlusion.</summary>
    public ReadOnlyMemory<Color> Colors { get; init; }

    /// <summary>The texture coordinates; (0, 0) is the upper left corner.</summary>
    public ReadOnlyMemory<Vector2> Uvs { get; init; }

    /// <summary>Four indices into <see cref="Bones"/> per vertex.</summary>
    public ReadOnlyMemory<byte> Joints { get; init; }

    /// <summary>How much each of the four joints moves the point; together 1.</summary>
    public ReadOnlyMemory<Vector4> Weights { get; init; }

    /// <summary>The bones that deform this mesh; empty for a rigid one.</summary>
    public ReadOnlyMemory<Bone> Bones { get; init; }

    /// <summary>Three indices into <see cref="Positions"/> per triangle.</summary>
    public ReadOnlyMemory<int> Triangles { get; }

    /// <summary>The parts, each drawn with a material of its own.</summary>
    public ReadOnlyMemory<MeshPart> Parts { get; }

    /// <summary>The box around all points.</summary>
    public Bounds Bounds { get; }

    /// <summary>The greatest distance from a bone to a vertex that it influences, used for the bounds of the skinned mesh.</summary>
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

/// <summary>A bone: the name of its object and its inverse bind matrix.</summary>
public readonly record struct Bone(string Name, Matrix4x4 ToBone);
