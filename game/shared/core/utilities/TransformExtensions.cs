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
        var to = target.SiblingIndex;
        var from = current.SiblingIndex;
        if (from == (isBefore ? to - 1 : to + 1))
            return;
        // When current leaves its place before target, target's index falls by one.
        if (from < to)
            to--;
        current.SiblingIndex = isBefore ? to : to + 1;
    }
}
