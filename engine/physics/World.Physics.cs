namespace Engine;

public sealed partial class World
{
    PhysicsSpace? _physics;

    /// <summary>The colliders and bodies of this world, and every question about them.</summary>
    public PhysicsSpace Physics => _physics ??= new PhysicsSpace(this);

    partial void StepPhysics() => _physics?.Step(FixedDeltaTime);

    partial void Close() => _physics?.Close();
}
