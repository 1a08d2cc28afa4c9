/*
 * Holds the state of an attempt, which Finish changes, and turns Cancel into an event for whoever
 * runs it.
 */
namespace NotEngineApplication.Network.UDP;

/// <summary>One attempt to reach a game server.</summary>
public sealed class ConnectionProcess(ConnectionProcessState state = ConnectionProcessState.ConnectedProcess) : IConnectionProcess
{
    public event Action<ConnectionProcessState>? OnCompleted;
    public event Action? OnCancel;

    public ConnectionProcessState State { get; private set; } = state;
    public string Reason => "";

    public void Cancel() => OnCancel?.Invoke();

    public void Finish(ConnectionProcessState state)
    {
        // ConnectedProcess or a repeated state raises nothing, so a second Finish(Failed) does not
        // call the listeners again.
        if (state == ConnectionProcessState.ConnectedProcess || state == State)
            return;
        State = state;
        OnCompleted?.Invoke(state);
    }
}
