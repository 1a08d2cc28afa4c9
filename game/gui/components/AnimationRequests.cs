using System.Collections;
using Core.EventSystem;
using EngineCore.CoroutineSystem;
using Game.Core;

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

/// <summary>Hurries animations that run already: exchange the provider.</summary>
public class SwitchSpeedProvider(ISpeedProvider currentProvider) : ISpeedProvider
{
    public ISpeedProvider CurrentProvider { get; set; } = currentProvider;

    public float Speed => CurrentProvider.Speed;
}

/// <summary>
/// Asks a view to animate, and tells when it is done. <see cref="GuiControllerComponentAnimation.Animate"/> sends one; whoever
/// sends it himself yields <see cref="DoAnimate"/> to wait.
/// </summary>
public class AnimateArgs(ISpeedProvider speedProvider) : GameEventArgs
{
    bool _isHandled;

    public ISpeedProvider SpeedProvider { get; } = speedProvider;

    public bool IsDone { get; private set; }

    /// <summary>A view has taken it.</summary>
    public void Handle() => (_isHandled, IsDone) = (true, false);

    public void Done() => IsDone = true;

    public void Reset() => (_isHandled, IsDone) = (false, false);

    public bool IsAnimate() => _isHandled && IsDone;

    /// <summary>Lasts until the view is done; ends at once if none has taken it.</summary>
    public IEnumerator DoAnimate()
    {
        while (_isHandled && !IsDone)
            yield return null;
    }
}

public class ModelComponentAnimation : ModelComponentEvent<AnimateArgs>;

public class GuiControllerComponentAnimation : GuiControllerComponentBase<ModelComponentAnimation>
{
    /// <summary>Asks the view to animate. Yield the result to wait for the end.</summary>
    public IEnumerator Animate(ISpeedProvider? speed = null)
    {
        var request = new AnimateArgs(speed ?? new SpeedProvider(1));
        Model.OnEvent.Dispatch(this, request);
        return request.DoAnimate();
    }
}

/// <summary>Answers requests, one at a time: a newer one ends the one under way.</summary>
public abstract class GuiViewComponentAnimation : GuiViewComponentBase<ModelComponentAnimation>
{
    ICoroutineProcessor? _playing;

    protected bool IsPlaying => _playing is { IsCompleted: false };

    protected override void CustomInit() => Listen(Model.OnEvent, (_, request) =>
    {
        if (IsPlaying)
            _playing!.Stop();
        request.Handle();
        _playing = Run(Play(request));
        // Whoever waits goes on too if the animation was cut short or has failed.
        _playing.OnComplete += _ => request.Done();
    });

    protected abstract IEnumerator Play(AnimateArgs request);
}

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
