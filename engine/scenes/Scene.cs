namespace Engine;

/// <summary>A tree of objects that comes and goes as one.</summary>
public sealed partial class Scene
{
    internal readonly List<Transform> RootList = [];

    internal Scene(World world, string name, bool isLive)
    {
        World = world;
        Name = name;
        IsLive = isLive;
    }

    /// <summary>The world that this scene belongs to.</summary>
    public World World { get; }

    /// <summary>The name under which it was loaded.</summary>
    public string Name { get; }

    /// <summary>False while it is being built: its objects sleep until all of them are there.</summary>
    public bool IsLive { get; private set; }

    /// <summary>The objects without a parent, in their order.</summary>
    public IReadOnlyList<Transform> Roots => RootList;

    /// <summary>Adds an object to this scene.</summary>
    public SceneObject Create(string name)
    {
        var made = new SceneObject(World, this, name, new Transform());
        made.Transform.Enter(null);
        if (IsLive)
            made.Wake();
        return made;
    }

    internal void Wake()
    {
        IsLive = true;
        for (var i = 0; i < RootList.Count; i++)
        {
            var root = RootList[i];
            if (!root.Object.IsAwake)
                root.Object.Wake();
            SceneObject.RestartIfMoved(ref i, RootList, root);
        }
    }

    internal void Clear()
    {
        while (RootList.Count > 0)
            RootList[^1].Object.Destroy();
    }
}
