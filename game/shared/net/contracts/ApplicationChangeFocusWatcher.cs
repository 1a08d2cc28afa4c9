namespace App.Network;

/// <summary>Knows whether the platform has suspended the program, which closes its links.</summary>
public class ApplicationChangeFocusWatcher
{
    public bool IsPaused { get; private set; }
    public INetworkErrorHandler? ErrorHandler { get; set; }
    public event Action<bool>? OnApplicationPauseEvent;

    public void HandlePause(bool paused)
    {
        IsPaused = paused;
        try
        {
            OnApplicationPauseEvent?.Invoke(paused);
        }
        catch (Exception exception) when (ErrorHandler is not null)
        {
            ErrorHandler.Process(exception);
        }
    }
}
