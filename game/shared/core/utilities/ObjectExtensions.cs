using Core.ErrorHandling;

namespace EngineCore.Utils;

public static class ObjectExtensions
{
    /// <summary>The type name and, for scene objects, the hierarchy path.</summary>
    public static string EngineName(this object obj) =>
        obj is EngineObject engineObject ? $"{engineObject.Object.HierarchyPath()} ({obj.GetType().CodeName()})" : obj.GetType().CodeName();
}
