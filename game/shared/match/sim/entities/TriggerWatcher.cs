namespace Game.Match;

/// <summary>Raises events for colliders that enter and stay in the trigger on its object.</summary>
public class TriggerWatcher : Component, ITriggerListener
{
    readonly GameEventSimpleArg<Collider> _args = new(null!);

    public GameEvent<GameEventSimpleArg<Collider>> OnTriggerEnterEvent { get; } = new();

    /// <summary>For each collider inside, at every physics step.</summary>
    public GameEvent<GameEventSimpleArg<Collider>> OnTriggerStayEvent { get; } = new();

    void ITriggerListener.TriggerEnter(Collider other) => Notify(OnTriggerEnterEvent, other);

    void ITriggerListener.TriggerStay(Collider other) => Notify(OnTriggerStayEvent, other);

    void Notify(GameEvent<GameEventSimpleArg<Collider>> happened, Collider other)
    {
        _args.value = other;
        happened.Dispatch(this, _args);
    }
}
