using System.Collections;
using Core.ErrorHandling;
using EngineCore.CoroutineSystem;

namespace App.Network;

/// <summary>Ticks in the first frame and then in every fifth.</summary>
public class NetworkUpdater : INetworkUpdater
{
    const int FramesPerTick = 5;

    readonly NetworkErrorHandler _errorHandler;
    int _counter;

    public NetworkUpdater(ICoroutineManager coroutineManager, IErrorHandler errorHandler)
    {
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
                if (_counter == 0)
                    OnUpdate?.Invoke();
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
