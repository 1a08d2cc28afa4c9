namespace EngineCore.CoroutineSystem;

/// <summary>Ticks only when its owner says so.</summary>
public class TimeProviderManual(float deltaTime) : ITimeProvider
{
    // A float would lose too much precision after a few days.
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
