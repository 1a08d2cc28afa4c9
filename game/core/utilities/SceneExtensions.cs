using System.Numerics;
using Core.ErrorHandling;
using Engine;

namespace EngineCore.Utils;

public static class TransformExtensions
{
    public static void RoundPosition(this Transform transform, bool includeChildren = true)
    {
        var position = transform.LocalPosition;
        transform.LocalPosition = new Vector3(MathF.Round(position.X), MathF.Round(position.Y), MathF.Round(position.Z));
        if (!includeChildren)
            return;
        foreach (var child in transform.Children)
            child.RoundPosition();
    }

    /// <summary>Makes current the next or the previous sibling of target.</summary>
    public static void SetTransformAfterOrBefore(Transform current, Transform target, bool isBefore)
    {
        current.SetParent(target.Parent);
        var (to, from) = (target.SiblingIndex, current.SiblingIndex);
        if (from == (isBefore ? to - 1 : to + 1))
            return;
        // Taking current out from before target moves target up by one.
        if (from < to)
            to--;
        current.SiblingIndex = isBefore ? to : to + 1;
    }
}

public static class SceneObjectExtensions
{
    /// <summary>Root/Child/Leaf</summary>
    public static string HierarchyPath(this SceneObject obj) =>
        obj.Transform.Parent is { } parent ? $"{parent.Object.HierarchyPath()}/{obj.Name}" : obj.Name;
}

public static class ObjectExtensions
{
    /// <summary>The type, and for what lives in a scene the place where it is found.</summary>
    public static string EngineName(this object obj) =>
        obj is EngineObject engineObject ? $"{engineObject.Object.HierarchyPath()} ({obj.GetType().CodeName()})" : obj.GetType().CodeName();
}
