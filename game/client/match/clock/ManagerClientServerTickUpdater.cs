using ApplicationSystems;
using Core.EventSystem;
using Engine;
using EngineCore.CoroutineSystem;

namespace Game.Match;

/// <summary>Counts the server's ticks along with it. Between two measurements only the client's own clock drives it.</summary>
public class ManagerClientServerTickUpdater(
    ManagerClientTimeSynchronization clientTimeSynchronization, EngineComponentFixedUpdateTimeProvider fixedSteps, GameNetworkConfig config, Clock clock) : IInitializable, IDisposable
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
        fixedSteps.OnUpdate += HandleFirstStep;
        _timeStart = clock.Now;
    }

    public void Dispose()
    {
        clientTimeSynchronization.OnTimeSynchronize.RemoveSubscription(HandleTimeSynchronize);
        fixedSteps.OnUpdate -= HandleFirstStep;
    }

    /// <summary>The count changes half-way between two steps: one that comes a little early or late still finds the next tick.</summary>
    void HandleFirstStep()
    {
        fixedSteps.OnUpdate -= HandleFirstStep;
        _timeStart = clock.Now - config.FixedDeltaTime / 2;
    }

    void HandleTimeSynchronize(object sender, GenericPairEventArgs<float, ID> args)
    {
        _offsetWorldID = args.Value.Value - GetCurrentServerWorldIDWithoutOffset();
        OnTicksSynchronize.Dispatch(this, GameEventArgs.Empty);
    }
}
