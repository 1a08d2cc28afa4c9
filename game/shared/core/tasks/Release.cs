using System.Runtime.ExceptionServices;

namespace EngineCore.TaskSystem;

/// <summary>Releases one thing after another whatever any of them throws; then the first error is raised.</summary>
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
