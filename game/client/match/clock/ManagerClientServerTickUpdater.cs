using ApplicationSystems;
using Core.EventSystem;
using Engine;
using EngineCore.CoroutineSystem;

namespace Game.Match;

/// <summary>Counts the server's ticks along with it. Between two measurements only the client's own clock drives it.</summary>
public class ManagerClientServerTickUpdater(
    ManagerClientTimeSynchronization clientTimeSynchronization,
    EngineComponentFixedUpdateTimeProvider fixedSteps,
    GameNetworkConfig config,
    Clock clock
) : IInitializable, IDisposable
{
    /// <summary>From the own count to the server's tick.</summary>
    int _offsetWorldID;

    double _timeStart;

    /// <summary>The count and the server's tick agree again.</summary>
    public GameEvent<GameEventArgs> OnTicksSynchronize { get; } = new();

    public ushort GetCurrentServerWorldIDWithoutOffset() => (ushort)(long)((clock.Now - _timeStart) / config.FixedDeltaTime);

    public ushort GetCurrentServerWorldID() => (ushort)(GetCurrentServerWorldIDWithoutOffset() + _offsetWorldID);

    public void Initialize()
    {
        clientTimeSynchronization.OnTimeSynchronize.AddSubscription(HandleTimeSynchronize);
        fixedSteps.OnUpdate += HandleFixedStep;
        _timeStart = clock.Now;
    }

    public void Dispose()
    {
        clientTimeSynchronization.OnTimeSynchronize.RemoveSubscription(HandleTimeSynchronize);
        fixedSteps.OnUpdate -= HandleFixedStep;
    }

    /// <summary>
    /// A step comes with the first frame after it is due. The count changes a little earlier, so that each step finds the next tick.
    /// </summary>
    void HandleFixedStep()
    {
        var due = clock.Now - fixedSteps.World.GameTime % World.FixedStep;
        var change = due - World.FixedStep / 4 - _timeStart;
        _timeStart += change - Math.Round(change / World.FixedStep) * World.FixedStep;
    }

    void HandleTimeSynchronize(object sender, GenericPairEventArgs<float, ID> args)
    {
        _offsetWorldID = args.Value.Value - GetCurrentServerWorldIDWithoutOffset();
        OnTicksSynchronize.Dispatch(this, GameEventArgs.Empty);
    }
}
