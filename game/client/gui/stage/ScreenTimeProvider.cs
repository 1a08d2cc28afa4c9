using EngineCore.CoroutineSystem;

namespace EngineCore.GuiSystem;

/// <summary>Ticks once the cameras have moved, right before the picture is drawn, so that a mark over something in the world stands where that is seen.</summary>
public sealed class ScreenTimeProvider : BaseEngineComponentTimeProvider<ScreenTimeProvider>
{
    public override float deltaTime => World.FrameTime;

    protected override int Order => 20;

    protected override void Late() => TickUpdate();
}
