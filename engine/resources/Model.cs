namespace Engine;

/// <summary>A figure, a weapon or a whole level: objects with meshes, colliders and markers, and the clips that move them. Never changes, so that all worlds share it.</summary>
public sealed class Model
{
    internal Model(string name, ModelNode[] nodes, Mesh[] meshes, Material[] materials, AnimationClip[] clips)
    {
        Name = name;
        Nodes = nodes;
        Meshes = meshes;
        Materials = materials;
        Clips = clips;
    }

    /// <summary>The path of its file.</summary>
    public string Name { get; }

    /// <summary>The model's meshes.</summary>
    public IReadOnlyList<Mesh> Meshes { get; }

    /// <summary>Its materials. Others use them too: change a copy.</summary>
    public IReadOnlyList<Material> Materials { get; }

    /// <summary>The model's animation clips.</summary>
    public IReadOnlyList<AnimationClip> Clips { get; }

    /// <summary>Parents before their children.</summary>
    internal ModelNode[] Nodes { get; }

    internal T? Find<T>(string name)
        where T : class =>
        Meshes.FirstOrDefault(mesh => mesh.Name == name) as T
        ?? Materials.FirstOrDefault(material => material.Name == name) as T
        ?? Clips.FirstOrDefault(clip => clip.Name == name) as T;

    /// <summary>Adds all objects of the model below another one.</summary>
    public void AddTo(SceneObject parent)
    {
        foreach (var _ in Build(parent.Scene, parent.Transform)) { }
    }

    /// <summary>
    /// Builds one of the model's nodes into an existing object: its tag, layer, components and children. The object keeps its placement.
    /// </summary>
    public void Furnish(SceneObject target, string name)
    {
        var node = Array.FindIndex(Nodes, node => node.Name == name);
        if (node < 0)
            throw new KeyNotFoundException(
                $"The model \"{Name}\" has no object \"{name}\". Its root objects are: {string.Join(", ", Nodes.Where(node => node.Parent < 0).Select(node => node.Name))}."
            );
        foreach (var _ in Build(target.Scene, null, node, target)) { }
    }

    /// <summary>Builds all objects, or the branch of one that is there already: one at each step, parents first.</summary>
    internal IEnumerable<SceneObject> Build(Scene scene, Transform? parent, int top = -1, SceneObject? target = null)
    {
        var made = new SceneObject?[Nodes.Length];
        for (var i = Math.Max(top, 0); i < Nodes.Length; i++)
        {
            var node = Nodes[i];
            if (i == top)
            {
                node.Furnish(target!, made);
                yield return made[i] = target!;
                continue;
            }
            var above = node.Parent < 0 ? null : made[node.Parent];
            if (above is null && top >= 0)
                continue;
            var one = (above?.Transform ?? parent) is { } under
                ? scene.World.CreateUnbuilt(node.Name, under, new Transform())
                : scene.Create(node.Name);
            // The object wakes only when it is completely built.
            World.BuildAndWake(
                one,
                null,
                () =>
                {
                    one.Transform.SetLocal(node.Position, node.Rotation, node.Scale);
                    node.Furnish(one, made);
                }
            );
            yield return made[i] = one;
        }
    }
}
