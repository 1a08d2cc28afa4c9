namespace EngineCore.CoroutineSystem;

public interface ITimeProvider
{
    /// <summary>Seconds of the current tick.</summary>
    float deltaTime { get; }

    /// <summary>Seconds of all ticks before this one.</summary>
    float time { get; }

    event Action? OnUpdate;
}

/// <summary>Ticks only when its owner says so.</summary>
public class TimeProviderManual(float deltaTime) : ITimeProvider
{
    // A float stops counting after a few days.
    double _time;

    public event Action? OnUpdate;

    public float deltaTime { get; set; } = deltaTime;
    public float time => (float)_time;

    public void Update()
    {
        OnUpdate?.Invoke();
        _time += deltaTime;
    }
}
