/*
 * Ticks its subscribers from the world's Late hook, with World.FrameTime as the length of a tick.
 */
namespace EngineCore.CoroutineSystem;

public sealed class EngineComponentLateUpdateTimeProvider : BaseEngineComponentTimeProvider<EngineComponentLateUpdateTimeProvider>
{
    public override float deltaTime => World.FrameTime;

    protected override void Late() => TickUpdate();
}
