/*
 * Combines one WaitForGameEvent per added event into a single wait. Each of them subscribes as
 * soon as AddEvent creates it, so events raised before the yield count too.
 */
namespace EngineCore.CoroutineSystem;

/// <summary>Waits until each of its events was dispatched.</summary>
public class WaitForGameEvents<T> : CustomWait
{
    readonly List<WaitForGameEvent<T>> _events = [];

    public WaitForGameEvents(params IEnumerable<IGameEvent<T>> events)
    {
        foreach (var gameEvent in events)
            AddEvent(gameEvent);
    }

    /// <summary>
    /// True for an empty list, so a wait without events is over at once. Adding an event later
    /// makes it wait again.
    /// </summary>
    public bool AllDispatched => _events.TrueForAll(wait => wait.Dispatched);
    public override bool KeepWaiting => !AllDispatched;

    public void AddEvent(IGameEvent<T> gameEvent) => _events.Add(new(gameEvent));
}
