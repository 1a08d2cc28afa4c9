namespace EngineCore.GuiSystem;

/// <summary>Ticks after the cameras have moved and just before drawing, so that markers over world objects do not lag.</summary>
public sealed class ScreenTimeProvider : BaseEngineComponentTimeProvider<ScreenTimeProvider>
{
    public override float deltaTime => World.FrameTime;

    protected override int Order => 20;

    protected override void Late() => TickUpdate();
}
