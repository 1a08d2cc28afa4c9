namespace MiniFsm;

/// <summary>The condition of a state transition.</summary>
public interface ICondition
{
    string FromState { get; }
    string ToState { get; }

    /// <summary>Polled once per tick while the source state is current.</summary>
    bool IsMatch { get; }

    event Action<ICondition>? IsMatched;

    void Check();
}
