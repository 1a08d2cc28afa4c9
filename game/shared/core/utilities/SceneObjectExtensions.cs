namespace EngineCore.Utils;

public static class SceneObjectExtensions
{
    /// <summary>The object's path, such as Root/Child/Leaf.</summary>
    public static string HierarchyPath(this SceneObject obj) =>
        obj.Transform.Parent is { } parent ? $"{parent.Object.HierarchyPath()}/{obj.Name}" : obj.Name;
}
