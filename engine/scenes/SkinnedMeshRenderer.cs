using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Engine;

/// <summary>Shows a mesh that bones move. Each bone is the first object of its name at or below <see cref="Root"/>.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    Transform?[]? _bones;

    /// <summary>The mesh, or null to show nothing. Setting another one looks its bones up by name again.</summary>
    public Mesh? Mesh
    {
        get;
        set
        {
            field = value;
            _bones = null;
        }
    }

    /// <summary>The object below which the bones stand; the parent of this one unless set.</summary>
    [AllowNull]
    public Transform Root
    {
        get => field ?? Transform.Parent ?? Transform;
        set
        {
            field = value;
            _bones = null;
        }
    }

    /// <inheritdoc/>
    public override Bounds Bounds
    {
        get
        {
            if (Mesh is null || Mesh.Bones.IsEmpty)
                return Bounds.Empty;
            var box = Bounds.Empty;
            foreach (var bone in Find(Mesh))
                box = box.With((bone ?? Root).Position);
            var scale = Vector3.Abs(Root.Scale);
            return box.Grown(Mesh.BoneReach * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
        }
    }

    internal override void Draw(DrawList list, in View view)
    {
        if (Mesh is not { Bones.IsEmpty: false } mesh)
            return;
        var bones = Find(mesh);
        var matrices = list.AddBones(bones.Length, out var first);
        for (var i = 0; i < bones.Length; i++)
            matrices[i] = mesh.Bones.Span[i].ToBone * (bones[i] ?? Root).ToMatrix();
        list.Add(mesh, Materials, Matrix4x4.Identity, first);
    }

    Transform?[] Find(Mesh mesh)
    {
        if (_bones is not null)
            return _bones;
        var byName = new Dictionary<string, Transform>();
        Skeleton.Collect(Root, byName);
        _bones = new Transform?[mesh.Bones.Length];
        for (var i = 0; i < _bones.Length; i++)
        {
            var name = mesh.Bones.Span[i].Name;
            if (!byName.TryGetValue(name, out _bones[i]))
                World.Report(
                    new KeyNotFoundException(
                        $"{Root.Object.Name} has no bone \"{name}\" for the mesh \"{mesh.Name}\"; its vertices will not be animated."
                    ),
                    this
                );
        }
        return _bones;
    }
}
