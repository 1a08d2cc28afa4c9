namespace EngineCore.GuiSystem;

/// <summary>How fast time passes for an animation; 1 is normal.</summary>
public interface ISpeedProvider
{
    float Speed { get; }
}

public class SpeedProvider(float speed) : ISpeedProvider
{
    public float Speed { get; set; } = speed;
}

/// <summary>
/// A request for a view to animate. Send one with <see cref="GuiControllerComponentAnimation.Animate"/>, or dispatch it and yield
/// <see cref="DoAnimate"/> to wait for its end.
/// </summary>
public class AnimateArgs(ISpeedProvider speedProvider) : GameEventArgs
{
    bool _isHandled;

    public ISpeedProvider SpeedProvider { get; } = speedProvider;

    public bool IsDone { get; private set; }

    /// <summary>Marks the request as accepted by a view.</summary>
    public void Handle()
    {
        _isHandled = true;
        IsDone = false;
    }

    public void Done() => IsDone = true;

    public void Reset()
    {
        _isHandled = false;
        IsDone = false;
    }

    public bool IsAnimate() => _isHandled && IsDone;

    /// <summary>Waits until the animation ends. Returns at once if no view accepted the request.</summary>
    public IEnumerator DoAnimate()
    {
        while (_isHandled && !IsDone)
            yield return null;
    }
}

public class ModelComponentAnimation : ModelComponentEvent<AnimateArgs>;

/// <summary>Names a parameter of an animator.</summary>
public class AnimatorArgs(string name)
{
    public string Name { get; } = name;
}

public class AnimatorArgs<T>(string name, T value) : AnimatorArgs(name)
{
    public T Value { get; } = value;
}

public class GuiModelComponentAnimator : ModelComponentBase
{
    public GameEvent<GameEventPairArgs<AnimateArgs, AnimatorArgs>> SetTrigger { get; } = new();

    public GameEvent<GameEventPairArgs<AnimateArgs, AnimatorArgs<bool>>> SetBool { get; } = new();
}
