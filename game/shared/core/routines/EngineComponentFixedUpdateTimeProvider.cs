/*
 * Ticks its subscribers from the world's FixedStep hook, so routines driven by it count time in
 * steps of World.FixedDeltaTime.
 */
namespace EngineCore.CoroutineSystem;

public sealed class EngineComponentFixedUpdateTimeProvider : BaseEngineComponentTimeProvider<EngineComponentFixedUpdateTimeProvider>
{
    public override float deltaTime => World.FixedDeltaTime;

    protected override void FixedStep() => TickUpdate();
}
