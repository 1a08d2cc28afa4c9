/*
 * Holds a handler for a change of state, with the state name and the condition that say when it
 * applies. The two factories differ only in the condition they set.
 */
namespace MiniFsm;

public enum FsmTransitionCondition
{
    InThisState,
    ButThisState,
}

/// <summary>Something to run after one state was left and before another is entered.</summary>
public class FsmTransitionSettings
{
    public string StateName { get; init; } = "";
    /// <summary>
    /// Defaults to InThisState, the zero value, when an initializer leaves it out.
    /// </summary>
    public FsmTransitionCondition Condition { get; init; }
    public Action? Handler { get; init; }

    public static FsmTransitionSettings GetInThisState(string stateName, Action handler) =>
        new()
        {
            StateName = stateName,
            Condition = FsmTransitionCondition.InThisState,
            Handler = handler,
        };

    public static FsmTransitionSettings GetButThisState(string stateName, Action handler) =>
        new()
        {
            StateName = stateName,
            Condition = FsmTransitionCondition.ButThisState,
            Handler = handler,
        };
}
