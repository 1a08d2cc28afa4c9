namespace Game.Match;

/// <summary>Estimates the server's current tick. Between clock synchronisations it runs on the client's clock.</summary>
public class ManagerClientServerTickUpdater(
    ManagerClientTimeSynchronization clientTimeSynchronization,
    EngineComponentFixedUpdateTimeProvider fixedSteps,
    GameNetworkConfig config,
    Clock clock
) : IInitializable, IDisposable
{
    /// <summary>The offset from the local tick count to the server's tick.</summary>
    int _offsetWorldID;

    double _timeStart;

    /// <summary>Raised when the offset has been updated from a clock synchronisation.</summary>
    public GameEvent<GameEventArgs> OnTicksSynchronize { get; } = new();

    public ushort GetCurrentServerWorldIDWithoutOffset() => CountTicks(clock.Now);

    public ushort GetCurrentServerWorldID() => (ushort)(GetCurrentServerWorldIDWithoutOffset() + _offsetWorldID);

    /// <summary>The server's tick when the latest fixed step was due. Two steps in one long frame thus get one tick each.</summary>
    public ushort GetServerWorldIDAtFixedStep() =>
        (ushort)(CountTicks(clock.Now - fixedSteps.World.FixedStepProgress * World.FixedStep) + _offsetWorldID);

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
    /// A fixed step runs in the first frame after it is due. The count advances slightly earlier, so each step sees the next tick.
    /// </summary>
    void HandleFixedStep()
    {
        var due = clock.Now - fixedSteps.World.GameTime % World.FixedStep;
        var change = due - World.FixedStep / 4 - _timeStart;
        _timeStart += change - Math.Round(change / World.FixedStep) * World.FixedStep;
    }

    ushort CountTicks(double time) => (ushort)(long)((time - _timeStart) / config.FixedDeltaTime);

    void HandleTimeSynchronize(object sender, GenericPairEventArgs<float, ID> args)
    {
        var offset = args.Value.Value - GetCurrentServerWorldIDWithoutOffset();
        // Steps, frames and jitter make measurements differ by up to two ticks. If the count went back each time, the player would stumble.
        if (offset - _offsetWorldID is not (-1 or -2))
            _offsetWorldID = offset;
        OnTicksSynchronize.Dispatch(this, GameEventArgs.Empty);
    }
}
