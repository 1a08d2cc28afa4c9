namespace Engine;

/// <summary>A service that has something to do when its container starts.</summary>
public interface IInitializable
{
    /// <summary>Called once by <see cref="Container.Start"/>, in the order of binding.</summary>
    void Initialize();
}

/// <summary>Marks a field, property or method that a container fills or calls after the constructor, private and inherited ones too.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class InjectAttribute : Attribute;
