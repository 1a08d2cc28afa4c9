namespace Engine;

public sealed partial class World
{
    PhysicsSpace? _physics;
    readonly List<Scene> _sideScenes = [];

    /// <summary>This world's colliders, rigid bodies and physics queries.</summary>
    public PhysicsSpace Physics => _physics ??= new PhysicsSpace(this);

    /// <summary>
    /// Adds a scene with its own physics, which is stepped by hand. World searches skip it. It lasts until <see cref="Scene.Close"/>.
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
