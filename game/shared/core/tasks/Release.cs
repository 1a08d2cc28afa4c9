using System.Runtime.ExceptionServices;

namespace EngineCore.TaskSystem;

/// <summary>Runs a series of clean-up steps even if some throw, then rethrows the first exception.</summary>
public struct Release
{
    ExceptionDispatchInfo? _firstError;

    public void Try<T>(Action<T> release, T item)
    {
        try
        {
            release(item);
        }
        catch (Exception exception)
        {
            _firstError ??= ExceptionDispatchInfo.Capture(exception);
        }
    }

    public readonly void RaiseFirstError() => _firstError?.Throw();
}
