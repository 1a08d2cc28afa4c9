/*
 * Builds a second scene from the colliders found in the world's scene at that moment; later
 * changes to the level are not carried over. A caller moves an object in, steps the simulation and
 * then moves the object back to a scene that it names itself.
 */
namespace Game.Match;

/// <summary>A copy of the level's colliders in a separate physics space, for simulations that must not affect the battle.</summary>
public class ManagerPhysics(World world) : IInitializable, IDisposable
{
    Scene? _scene;

    public void Initialize() => CreateSimulationPhysicsScene();

    public void CreateSimulationPhysicsScene()
    {
        _scene = world.AddScene("PhysicsSimulationScene");
        PhysicsLayers.Arrange(_scene.Physics);
        var model = _scene.Create("CollisionModel").Transform;
        var colliders = new List<Collider>();
        foreach (var root in world.Scene.Roots)
            root.Object.GetAllBelow(colliders);
        foreach (var collider in colliders)
        {
            var source = collider.Object;
            var copy = world.Create(collider.Object.Name, model);
            // World scale can serve as local scale because the copies hang directly under one
            // unscaled parent, without the source's hierarchy.
            copy.Transform.LocalScale = source.Transform.Scale;
            copy.Transform.Set(source.Transform.Position, source.Transform.Rotation);
            copy.Layer = source.Layer;
            copy.Tag = source.Tag;
            collider.TryCopyTo(copy);
        }
    }

    /// <summary>
    /// Does nothing while there is no scene, whereas moving an object in then throws.
    /// </summary>
    public void Simulate() => _scene?.Physics.Step(World.FixedDeltaTime);

    public void SetSceneObjectToPhysicsSimulateScene(SceneObject go)
    {
        if (_scene is null)
            throw new InvalidOperationException($"Can't move go: '{go}' go physics scene. Scene is not created");
        _scene.Take(go);
    }

    public void ReturnSceneObjectToScene(SceneObject go, Scene scene) => scene.Take(go);

    public void Dispose()
    {
        _scene?.Close();
        _scene = null;
    }
}
