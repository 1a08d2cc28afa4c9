using Core.ErrorHandling;

namespace App.Network;

/// <summary>
/// Ticks in every frame while that takes less than a tenth of the time, so that no message waits. With thousands of links it takes more,
/// and then the ticks come in every fifth frame; slow frames tick sooner, so that links do not time out.
/// </summary>
public class NetworkUpdater : INetworkUpdater
{
    public const int FramesPerTick = 5;

    const double MaxSecondsPerTick = 0.25;

    /// <summary>How long the ticks rest, in relation to the time that the last one took.</summary>
    const int RestFactor = 9;

    readonly NetworkErrorHandler _errorHandler;
    readonly Clock _clock;
    int _counter;
    double _restEnd;

    public NetworkUpdater(ICoroutineManager coroutineManager, IErrorHandler errorHandler, Clock clock)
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
                var start = _clock.Now;
                if (start >= _restEnd)
                    _counter = 0;
                if (_counter == 0)
                {
                    OnUpdate?.Invoke();
                    var end = _clock.Now;
                    _restEnd = Math.Min(end + RestFactor * (end - start), start + MaxSecondsPerTick);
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
