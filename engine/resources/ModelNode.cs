using System.Numerics;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>One object of a model, and what its file says of it.</summary>
sealed class ModelNode
{
    public required string Name { get; init; }

    /// <summary>Its place in the model's list, −1 for one at the top.</summary>
    public required int Parent { get; init; }

    public required JsonObject Extras { get; init; }

    public Vector3 Position { get; init; }

    public Quaternion Rotation { get; init; }

    public Vector3 Scale { get; init; }

    public Mesh? Mesh { get; init; }

    public Material[] Materials { get; init; } = [];

    /// <summary>The nearest object above a skinned mesh that has its bones below it; −1 if there is none.</summary>
    public int BonesBelow { get; init; } = -1;

    /// <summary>The mesh for queries, of a node that is one.</summary>
    public CollisionMesh? Collision { get; init; }

    /// <summary>Gives an object what this one has; the ones made before it are handed in.</summary>
    public void Furnish(SceneObject target, SceneObject?[] made)
    {
        if (Extras["tag"] is { } tag)
            target.Tag = tag.GetValue<string>();
        if (Extras["layer"] is { } layer)
            target.Layer = layer.GetValueKind() == System.Text.Json.JsonValueKind.String ? target.World.Layers[layer.GetValue<string>()] : layer.GetValue<int>();
        if (Extras["collider"] is { } kind)
            AddCollider(target, kind.GetValue<string>());
        else if (Mesh is { Bones.IsEmpty: false })
        {
            var renderer = target.Add<SkinnedMeshRenderer>();
            (renderer.Mesh, renderer.Materials) = (Mesh, Materials);
            if (BonesBelow >= 0 && made[BonesBelow] is { } root)
                renderer.Root = root.Transform;
        }
        else if (Mesh is not null)
        {
            var renderer = target.Add<MeshRenderer>();
            (renderer.Mesh, renderer.Materials) = (Mesh, Materials);
        }
        if (Extras["marker"] is { } marker)
        {
            var added = target.Add<Marker>();
            (added.Kind, added.Extras) = (marker.GetValue<string>(), Extras);
            target.World.Host.Library.Turn(added);
        }
    }

    void AddCollider(SceneObject target, string kind)
    {
        Collider collider;
        switch (kind)
        {
            case "box":
                var size = Extras["size"]?.AsArray() ?? throw Lacks("size");
                var box = target.Add<BoxCollider>();
                box.Size = new Vector3(size[0]!.GetValue<float>(), size[1]!.GetValue<float>(), size[2]!.GetValue<float>());
                collider = box;
                break;
            case "sphere":
                var sphere = target.Add<SphereCollider>();
                sphere.Radius = Number("radius");
                collider = sphere;
                break;
            case "capsule":
                var capsule = target.Add<CapsuleCollider>();
                (capsule.Radius, capsule.Height) = (Number("radius"), Number("height"));
                collider = capsule;
                break;
            case "mesh":
                var mesh = target.Add<MeshCollider>();
                (mesh.Mesh, mesh.IsConvex) = (Collision, IsTrue("convex"));
                collider = mesh;
                break;
            default:
                throw new InvalidDataException($"The object \"{Name}\" wants a collider \"{kind}\"; there are box, sphere, capsule and mesh.");
        }
        collider.IsTrigger = IsTrue("trigger");
    }

    bool IsTrue(string name) => Extras[name]?.GetValue<bool>() ?? false;

    float Number(string name) => Extras[name]?.GetValue<float>() ?? throw Lacks(name);

    InvalidDataException Lacks(string what) => new($"The object \"{Name}\" has a collider without \"{what}\".");
}
