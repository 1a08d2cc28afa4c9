using Core.ErrorHandling;

namespace App.Network;

/// <summary>Ticks in the first frame and then in every fifth. Slow frames tick sooner, so that links do not time out.</summary>
public class NetworkUpdater : INetworkUpdater
{
    public const int FramesPerTick = 5;

    const double MaxSecondsPerTick = 0.25;

    readonly NetworkErrorHandler _errorHandler;
    readonly Clock? _clock;
    int _counter;
    double _lastTickTime;

    public NetworkUpdater(ICoroutineManager coroutineManager, IErrorHandler errorHandler, Clock? clock = null)
    {
        _clock = clock;
        _errorHandler = new(errorHandler);
        if (coroutineManager is null)
            throw new ArgumentNullException(nameof(coroutineManager), $"{GetType()}. CoroutineManager can't be null");
        coroutineManager.StartCoroutine(Process());
    }

    public event Action? OnUpdate;

    IEnumerator Process()
    {
        while (true)
        {
            try
            {
                var now = _clock?.Now ?? 0;
                if (now - _lastTickTime >= MaxSecondsPerTick)
                    _counter = 0;
                if (_counter == 0)
                {
                    _lastTickTime = now;
                    OnUpdate?.Invoke();
                }
                _counter = (_counter + 1) % FramesPerTick;
            }
            catch (Exception exception)
            {
                // The counter is not reset, so the transports after the failed one run in the next frame.
                _errorHandler.Process(exception);
            }
            yield return null;
        }
    }
}
