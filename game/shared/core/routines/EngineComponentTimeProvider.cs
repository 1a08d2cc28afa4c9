/*
 * Ticks its subscribers from the world's Frame hook, with World.FrameTime as the length of a tick.
 */
namespace EngineCore.CoroutineSystem;

public sealed class EngineComponentTimeProvider : BaseEngineComponentTimeProvider<EngineComponentTimeProvider>
{
    public override float deltaTime => World.FrameTime;

    protected override void Frame() => TickUpdate();
}
