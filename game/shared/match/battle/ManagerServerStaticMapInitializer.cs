using Engine;

namespace Game.Match;

/// <summary>A server's level stands on the server's layer.</summary>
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
