using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>What can be destroyed while somebody still holds it: scene objects, their transforms and components.</summary>
public abstract class EngineObject
{
    private protected EngineObject()
    {
    }

    /// <summary>True from the moment of its destruction. Ask <see cref="Existence.Exists"/> instead where the reference may be null too.</summary>
    public abstract bool IsDestroyed { get; }

    /// <summary>The scene object that this is, or sits on.</summary>
    public abstract SceneObject Object { get; }
}

/// <summary>One test for "there is none" and "it has been destroyed".</summary>
public static class Existence
{
    /// <summary>True if the reference is set and what it refers to has not been destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? target) => target is { IsDestroyed: false };
}
