/*
 * Connects the side that runs a connection attempt, which sets the reason and state, with the side
 * that waits for it by polling, subscribing or cancelling.
 */
namespace App.Network;

public enum ConnectionProcessState
{
    ConnectedProcess = 0,
    Completed = 1,
    Failed = 2,
}

/// <summary>One attempt to connect.</summary>
public interface IConnectionProcess
{
    ConnectionProcessState State { get; }
    string Reason { get; }
    event Action<ConnectionProcessState>? OnCompleted;
    void Cancel();
}

public class ConnectionProcess : IConnectionProcess
{
    readonly CancellationTokenSource _cancellation = new();

    public ConnectionProcessState State
    {
        get;
        set
        {
            // ConnectedProcess is the starting value and cannot be set again, so the event marks a
            // change to Completed or Failed. Subscribers run inside the setter, so Reason has to
            // be set before State.
            if (value == field || value == ConnectionProcessState.ConnectedProcess)
                return;
            field = value;
            OnCompleted?.Invoke(value);
        }
    }

    public string Reason { get; set; } = "";
    public CancellationToken CancellationToken => _cancellation.Token;
    public event Action<ConnectionProcessState>? OnCompleted;

    /// <summary>
    /// Only signals the token; State changes when the code running the attempt sets it.
    /// </summary>
    public void Cancel() => _cancellation.Cancel();
}
