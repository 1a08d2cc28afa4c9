namespace EngineCore.CoroutineSystem;

/// <summary>Waits for an event. It listens from its creation, even before it is yielded.</summary>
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
