using System.Numerics;

namespace Engine;

/// <summary>One object of a model.</summary>
sealed class ModelNode
{
    public required string Name { get; init; }

    /// <summary>Its place in the model's list, −1 for one at the top.</summary>
    public required int Parent { get; init; }

    public required NodeExtras Notes { get; init; }

    public Vector3 Position { get; init; }

    public Quaternion Rotation { get; init; }

    public Vector3 Scale { get; init; }

    public Mesh? Mesh { get; init; }

    public Material[] Materials { get; init; } = [];

    /// <summary>For a skinned mesh, the index of the nearest ancestor that has the mesh's bones below it; −1 if there is none.</summary>
    public int BonesBelow { get; init; } = -1;

    /// <summary>
    /// Gives an object this node's tag, layer and components. The objects of earlier nodes are handed in, because bones are among them.
    /// </summary>
    public void Furnish(SceneObject target, SceneObject?[] made)
    {
        target.Tag = Notes.Tag;
        target.Layer = Notes.LayerName is { } layer ? target.World.Layers[layer] : Notes.Layer;
        if (Notes.AddCollider is { } addCollider)
            addCollider(target);
        else if (Mesh is { Bones.IsEmpty: false })
            target.Add<SkinnedMeshRenderer>(shown =>
            {
                shown.Mesh = Mesh;
                shown.Materials = Materials;
                shown.Root = BonesBelow < 0 ? null : made[BonesBelow]?.Transform;
            });
        else if (Mesh is not null)
            target.Add<MeshRenderer>(shown =>
            {
                shown.Mesh = Mesh;
                shown.Materials = Materials;
            });
        if (Notes.Marker is not { } kind)
            return;
        var marker = target.Add<Marker>(marker =>
        {
            marker.Kind = kind;
            marker.Values = Notes.Values;
        });
        target.World.Host.Library.Turn(marker);
    }
}
