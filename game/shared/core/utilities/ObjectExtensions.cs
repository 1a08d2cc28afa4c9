using Core.ErrorHandling;
using Engine;

namespace EngineCore.Utils;

public static class ObjectExtensions
{
    /// <summary>The type, and for what lives in a scene the place where it is found.</summary>
    public static string EngineName(this object obj) =>
        obj is EngineObject engineObject ? $"{engineObject.Object.HierarchyPath()} ({obj.GetType().CodeName()})" : obj.GetType().CodeName();
}
