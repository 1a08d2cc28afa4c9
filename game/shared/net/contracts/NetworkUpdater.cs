using Core.ErrorHandling;

namespace App.Network;

/// <summary>
/// Ticks in the first frame and then at least in every fifth: in every frame, as long as ticks take less than a tenth of the time. So only
/// a server with thousands of links lets them wait, and slow frames let no link time out.
/// </summary>
public class NetworkUpdater : INetworkUpdater
{
    public const int FramesPerTick = 5;

    readonly NetworkErrorHandler _errorHandler;
    readonly Clock? _clock;
    int _counter;
    double _restEnd = double.PositiveInfinity;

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
                if (now > _restEnd)
                    _counter = 0;
                if (_counter == 0)
                {
                    OnUpdate?.Invoke();
                    if (_clock is not null)
                        _restEnd = _clock.Now + 9 * (_clock.Now - now);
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
