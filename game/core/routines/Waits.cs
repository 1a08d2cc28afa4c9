using Core.EventSystem;
using Engine;

namespace EngineCore.CoroutineSystem;

/// <summary>Pauses the routine that yields it. May be kept, changed and yielded again.</summary>
public class CoroutineSystemWaitForSeconds(double seconds)
{
    public double Seconds { get; set; } = seconds;
}

/// <summary>Holds the routine that yields it for as long as <see cref="KeepWaiting"/> says so.</summary>
public abstract class CustomWait
{
    public abstract bool KeepWaiting { get; }
}

/// <summary>Hears the event from its making on, even before it is yielded.</summary>
public class WaitForGameEvent<T> : CustomWait
{
    readonly IGameEvent<T> _eventInstance;

    public WaitForGameEvent(IGameEvent<T> eventInstance)
    {
        _eventInstance = eventInstance ?? throw new ArgumentException($"Instruction: {nameof(WaitForGameEvent<>)}, event can not be null");
        _eventInstance.AddSubscription(HandleInvokeEvent);
    }

    public bool Dispatched { get; private set; }

    /// <summary>What came with the event, once it is <see cref="Dispatched"/>.</summary>
    public T Args { get; private set; } = default!;

    public override bool KeepWaiting => !Dispatched;

    protected void ClearSubscription() => _eventInstance.RemoveSubscription(HandleInvokeEvent);

    void HandleInvokeEvent(object sender, T args)
    {
        Args = args;
        Dispatched = true;
        ClearSubscription();
    }
}

/// <summary>Gives up after some seconds of the world's game time.</summary>
public class WaitForGameEventWithTimeout<T>(World world, IGameEvent<T> gameEvent, float timeout) : WaitForGameEvent<T>(gameEvent)
{
    readonly double _timeEnd = world.GameTime + timeout;

    public bool FinishedByTimeout { get; private set; }

    public override bool KeepWaiting
    {
        get
        {
            if (Dispatched || FinishedByTimeout)
                return false;
            if (world.GameTime < _timeEnd)
                return true;
            FinishedByTimeout = true;
            ClearSubscription();
            return false;
        }
    }
}

/// <summary>Waits until each of its events was dispatched.</summary>
public class WaitForGameEvents<T> : CustomWait
{
    readonly List<WaitForGameEvent<T>> _events = [];

    public WaitForGameEvents(params IEnumerable<IGameEvent<T>> events)
    {
        foreach (var gameEvent in events)
            AddEvent(gameEvent);
    }

    public bool AllDispatched => _events.TrueForAll(wait => wait.Dispatched);
    public override bool KeepWaiting => !AllDispatched;

    public void AddEvent(IGameEvent<T> gameEvent) => _events.Add(new(gameEvent));
}
