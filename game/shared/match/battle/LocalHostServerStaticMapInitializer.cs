/*
 * Walks the scene roots tagged as level and builds a second hierarchy of each in the same world,
 * with names, layers, local transforms, active states and colliders only. ConvertHierarchy names
 * the copy and Convert does the recursion, parent before children, so that each child can be
 * attached to the copy of its parent.
 */
namespace Game.Match;

/// <summary>For a locally hosted match, gives the server a collider-only copy of the client's level.</summary>
public class LocalHostServerStaticMapInitializer(World world) : IServerMapInitializer, IInitializable
{
    const string TAG_LEVEL = "Level";

    public void Initialize()
    {
        // The array is a snapshot, since a conversion adds a new root to the scene being walked.
        foreach (var root in world.Scene.Roots.ToArray())
            if (root.Object.Tag == TAG_LEVEL)
                ConvertHierarchy(root, "_server_level", new() { [PhysicsLayers.Level] = PhysicsLayers.ServerLevel });
    }

    /// <summary>Gives the root of the copy, or null if there was nothing to copy.</summary>
    public static Transform? ConvertHierarchy(Transform source, string rootSuffix, Dictionary<int, int> replaceLayerMap)
    {
        var copy = Convert(source, null, replaceLayerMap);
        if (copy is not null)
            copy.Object.Name += rootSuffix;
        return copy;
    }

    static Transform? Convert(Transform source, Transform? parent, Dictionary<int, int> replaceLayerMap)
    {
        var colliders = new List<Collider>();
        source.Object.GetAll(colliders);
        // An object without colliders is kept if it has children, because their local transforms
        // depend on it.
        if (colliders.Count == 0 && source.Children.Count == 0)
            return null;
        var copy = source.Object.World.Create(source.Object.Name, parent);
        copy.Transform.LocalPosition = source.LocalPosition;
        copy.Transform.LocalRotation = source.LocalRotation;
        copy.Transform.LocalScale = source.LocalScale;
        // A layer missing from the map is kept as it is.
        if (colliders.Count > 0)
            copy.Layer = replaceLayerMap.GetValueOrDefault(source.Object.Layer, source.Object.Layer);
        foreach (var collider in colliders)
            if (!collider.TryCopyTo(copy))
                throw new NotSupportedException($"Not supported collider type: {collider.GetType()}");
        copy.Active = source.Object.Active;
        foreach (var child in source.Children)
            Convert(child, copy.Transform, replaceLayerMap);
        return copy.Transform;
    }
}
