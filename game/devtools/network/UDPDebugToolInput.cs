namespace Game.DevTools;

/// <summary>The key I sets a flag that a developer can test in a conditional breakpoint.</summary>
public sealed class UDPDebugToolInput : Component
{
    public bool Throw { get; private set; }

    protected override void Frame() => Throw |= World.Input.IsPressed(Key.I);
}
