using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>A null check that also treats destroyed objects as missing.</summary>
public static class Existence
{
    /// <summary>True if the reference is set and what it refers to has not been destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? target) => target is { IsDestroyed: false };
}
