namespace Engine;

public sealed partial class World
{
    /// <summary>The colliders and bodies of this world, and every question about them.</summary>
    public PhysicsSpace Physics => field ??= new PhysicsSpace(this);
}
