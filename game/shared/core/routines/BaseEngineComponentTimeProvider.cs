namespace EngineCore.CoroutineSystem;

/// <summary>A time provider driven by the world's loop. Each world has one of each kind.</summary>
public abstract class BaseEngineComponentTimeProvider<T> : Component, ITimeProvider
    where T : BaseEngineComponentTimeProvider<T>, new()
{
    // A float would lose too much precision after a few days.
    double _time;

    public event Action? OnUpdate;

    /// <summary>
    /// Receives exceptions thrown by subscribers of <see cref="OnUpdate"/>. Without a listener they are reported to the world.
    /// </summary>
    public event Action<object, Exception>? OnError;

    public abstract float deltaTime { get; }
    public float time => (float)_time;

    /// <summary>Gets or creates the world's instance, which survives scene loads.</summary>
    public static T Of(World world) => world.Find<T>() ?? world.Kept.Create($"-{typeof(T).Name}").Add<T>();

    protected void TickUpdate()
    {
        try
        {
            OnUpdate?.Invoke();
        }
        catch (Exception exception) when (OnError is not null)
        {
            OnError(this, exception);
        }
        finally
        {
            _time += deltaTime;
        }
    }
}
