namespace EngineCore.CoroutineSystem;

/// <summary>Pauses the routine that yields it. May be kept, changed and yielded again.</summary>
public class CoroutineSystemWaitForSeconds(double seconds)
{
    public double Seconds { get; set; } = seconds;
}

/// <summary>Pauses the routine that yields it while <see cref="KeepWaiting"/> is true.</summary>
public abstract class CustomWait
{
    public abstract bool KeepWaiting { get; }
}

/// <summary>Gives up after some seconds of the world's game time.</summary>
public class WaitForGameEventWithTimeout<T>(World world, IGameEvent<T> gameEvent, float timeout) : WaitForGameEvent<T>(gameEvent)
{
    readonly double _timeEnd = world.GameTime + timeout;

    public bool FinishedByTimeout { get; private set; }

    public override bool KeepWaiting
    {
        get
        {
            if (Dispatched || FinishedByTimeout)
                return false;
            if (world.GameTime < _timeEnd)
                return true;
            FinishedByTimeout = true;
            ClearSubscription();
            return false;
        }
    }
}
