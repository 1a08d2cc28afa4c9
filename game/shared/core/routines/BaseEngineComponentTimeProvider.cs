using Engine;

namespace EngineCore.CoroutineSystem;

/// <summary>Ticks with the loop of its world, which has one of each kind.</summary>
public abstract class BaseEngineComponentTimeProvider<T> : Component, ITimeProvider
    where T : BaseEngineComponentTimeProvider<T>, new()
{
    // A float stops counting after a few days.
    double _time;

    public event Action? OnUpdate;

    /// <summary>Gets what a subscriber of <see cref="OnUpdate"/> throws. Without a listener it goes to the world.</summary>
    public event Action<object, Exception>? OnError;

    public abstract float deltaTime { get; }
    public float time => (float)_time;

    /// <summary>The world's own; stays when scenes are replaced.</summary>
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
