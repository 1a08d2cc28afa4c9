namespace Game.DevTools;

/// <summary>An empty place to try a physics call in: put it into <see cref="Started"/> or <see cref="Frame"/>.</summary>
public sealed class PhysicsMethodsTest : Component
{
    protected override void Started() { }

    protected override void Frame() { }
}
