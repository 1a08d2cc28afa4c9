namespace Engine;

/// <summary>What can be destroyed while somebody still holds it: scene objects, their transforms and components.</summary>
public abstract class EngineObject
{
    private protected EngineObject() { }

    /// <summary>True from the moment of its destruction. Ask <see cref="Existence.Exists"/> instead where the reference may be null too.</summary>
    public abstract bool IsDestroyed { get; }

    /// <summary>The scene object that this is, or sits on.</summary>
    public abstract SceneObject Object { get; }
}
