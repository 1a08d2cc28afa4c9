/*
 * Tracks one load from running to completed or failed, with its result or error. The code doing
 * the load calls LoadComplete or LoadFailed once, and both go through Finish, which notifies the
 * listeners.
 */
namespace App;

public enum LoadingState
{
    /// <summary>
    /// Zero, so a new process counts as running without setting State.
    /// </summary>
    Processing = 0,
    Completed = 1,
    Failed = 2,
}

/// <summary>A load that may still be running. Poll <see cref="Finished"/> or listen for its end.</summary>
public abstract class LoadProcess<TProcess, TContent>(string name)
    where TProcess : LoadProcess<TProcess, TContent>
    where TContent : class
{
    /// <summary>
    /// Raised once. A listener added after the end is never called, so check Finished first.
    /// </summary>
    public event Action<TProcess>? OnFinished;

    public LoadingState State { get; private set; }
    public bool Finished => State != LoadingState.Processing;
    public string Error { get; private set; } = "";
    public string Name { get; } = name;

    /// <summary>What has been loaded, once it is completed.</summary>
    protected TContent? Content { get; private set; }

    protected abstract string ContentName { get; }

    public void LoadComplete(TContent? content)
    {
        if (content is null)
            throw new ArgumentException($"{ContentName} can't be null");
        Finish(nameof(LoadComplete), LoadingState.Completed, content, "");
    }

    public void LoadFailed(string error) => Finish(nameof(LoadFailed), LoadingState.Failed, null, error);

    void Finish(string operation, LoadingState state, TContent? content, string error)
    {
        if (Finished)
            throw new InvalidOperationException($"{operation}. Loading process alredy finished. Current state: {State}");
        // State, Content and Error are set before the event, so that listeners can read the
        // outcome.
        State = state;
        Content = content;
        Error = error;
        OnFinished?.Invoke((TProcess)this);
    }
}
