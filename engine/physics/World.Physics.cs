namespace Engine;

public sealed partial class World
{
    PhysicsSpace? _physics;
    readonly List<Scene> _sideScenes = [];

    /// <summary>The colliders and bodies of this world, and every question about them.</summary>
    public PhysicsSpace Physics => _physics ??= new PhysicsSpace(this);

    /// <summary>
    /// A living scene beside the loaded one, with physics of its own that only move when they are stepped by hand. Searches in
    /// the world pass it over. It lasts until <see cref="Scene.Close"/>.
    /// </summary>
    public Scene AddScene(string name)
    {
        var scene = new Scene(this, name, isLive: true);
        scene.OwnPhysics = new PhysicsSpace(this);
        _sideScenes.Add(scene);
        return scene;
    }

    internal void Forget(Scene scene) => _sideScenes.Remove(scene);

    partial void StepPhysics() => _physics?.Step(FixedDeltaTime);

    partial void Close()
    {
        while (_sideScenes.Count > 0)
            _sideScenes[^1].Close();
        _physics?.Close();
    }
}

public sealed partial class Scene
{
    internal PhysicsSpace? OwnPhysics { get; set; }

    /// <summary>The physics that its colliders and bodies take part in.</summary>
    public PhysicsSpace Physics => OwnPhysics ?? World.Physics;

    /// <summary>Moves an object and all below it here. It keeps its place in the world and loses its parent.</summary>
    public void Take(SceneObject made)
    {
        made.Transform.SetParent(null);
        World.MoveToScene(made, this);
    }

    /// <summary>Ends a scene made with <see cref="World.AddScene"/>, with all objects in it.</summary>
    public void Close()
    {
        if (OwnPhysics is null)
            throw new InvalidOperationException($"The scene \"{Name}\" can't be closed; load another one instead.");
        Clear();
        World.Forget(this);
        OwnPhysics.Close();
    }
}
