using Core.EventSystem;

namespace MiniFsm;

public delegate bool Condition();

/// <summary>Leads a machine from one state to another.</summary>
public interface ICondition
{
    string FromState { get; }
    string ToState { get; }

    /// <summary>Asked once a tick while the origin is current.</summary>
    bool IsMatch { get; }

    event Action<ICondition>? IsMatched;

    void Check();
}

public abstract class AbstractCondition(string from, string to) : ICondition
{
    public string FromState { get; } = from;
    public string ToState { get; } = to;
    public abstract bool IsMatch { get; }

    public event Action<ICondition>? IsMatched;

    public virtual void Check()
    {
        if (IsMatch)
            FireIsMatched();
    }

    protected void FireIsMatched() => IsMatched?.Invoke(this);
}

public class SimpleCondition(Condition condition, string from, string to) : AbstractCondition(from, to)
{
    public override bool IsMatch => condition();
}

/// <summary>Matches when the event is dispatched while the origin is current.</summary>
public class EventCondition<T> : AbstractCondition
{
    public EventCondition(string from, string to, IGameEvent<T> ev) : base(from, to) => ev.AddSubscription((_, _) => FireIsMatched());

    public override bool IsMatch => false;
}

public enum FsmTransitionCondition
{
    InThisState,
    ButThisState,
}

/// <summary>Something to run after one state was left and before another is entered.</summary>
public class FsmTransitionSettings
{
    public string StateName { get; init; } = "";
    public FsmTransitionCondition Condition { get; init; }
    public Action? Handler { get; init; }

    public static FsmTransitionSettings GetInThisState(string stateName, Action handler) =>
        new() { StateName = stateName, Condition = FsmTransitionCondition.InThisState, Handler = handler };

    public static FsmTransitionSettings GetButThisState(string stateName, Action handler) =>
        new() { StateName = stateName, Condition = FsmTransitionCondition.ButThisState, Handler = handler };
}
