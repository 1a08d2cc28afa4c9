namespace MiniFsm;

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
