/*
 * Holds the two state names of a transition and announces a match through IsMatched. Fsm listens
 * only while the state is current, calls Check when IsMatch is true and launches ToState in
 * response to the event.
 */
namespace MiniFsm;

public abstract class AbstractCondition(string from, string to) : ICondition
{
    public string FromState { get; } = from;
    public string ToState { get; } = to;
    public abstract bool IsMatch { get; }

    public event Action<ICondition>? IsMatched;

    /// <summary>
    /// Reads IsMatch itself, so a caller that has already tested it causes a second evaluation.
    /// </summary>
    public virtual void Check()
    {
        if (IsMatch)
            FireIsMatched();
    }

    /// <summary>
    /// Lets a derived condition announce a match outside Check. Without a listener nothing happens.
    /// </summary>
    protected void FireIsMatched() => IsMatched?.Invoke(this);
}
