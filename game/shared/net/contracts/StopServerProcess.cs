/*
 * Lets the caller of a shutdown poll for its end or subscribe to it.
 */
namespace App.Network;

/// <summary>Something that ends in a later update.</summary>
public interface IAsyncProcess
{
    bool IsCompleted { get; }
    event Action? OnCompleted;
}

public class StopServerProcess : IAsyncProcess
{
    public bool IsCompleted { get; private set; }
    public event Action? OnCompleted;

    public void FireCompleted()
    {
        // Set before the event, so subscribers already see it as completed. A handler added
        // afterwards is not called, so late callers must check this flag.
        IsCompleted = true;
        OnCompleted?.Invoke();
    }
}
