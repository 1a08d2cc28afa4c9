/*
 * Walks the scene's whole hierarchy and changes only objects on the Level layer; the children of
 * an object on another layer are visited all the same.
 */
namespace Game.Match;

/// <summary>Moves the level to the server's physics layer.</summary>
public class ManagerServerStaticMapInitializer(World world) : IServerMapInitializer, IInitializable
{
    public void Initialize()
    {
        foreach (var root in world.Scene.Roots)
            MoveLevel(root);
    }

    public static void MoveLevel(Transform from)
    {
        if (from.Object.Layer == PhysicsLayers.Level)
            from.Object.Layer = PhysicsLayers.ServerLevel;
        foreach (var child in from.Children)
            MoveLevel(child);
    }
}
