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
