namespace MiniFsm;

public delegate bool Condition();

public class SimpleCondition(Condition condition, string from, string to) : AbstractCondition(from, to)
{
    public override bool IsMatch => condition();
}

/// <summary>Matches when the event is dispatched while the origin is current.</summary>
public class EventCondition<T> : AbstractCondition
{
    public EventCondition(string from, string to, IGameEvent<T> ev)
        : base(from, to) => ev.AddSubscription((_, _) => FireIsMatched());

    public override bool IsMatch => false;
}
