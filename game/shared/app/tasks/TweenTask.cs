/*
 * Reports From on entering, an eased value after each wait, and To on exit, all through
 * OnTweenProgress. Execute reads Type, From and To once at its start, but Duration and the speed
 * again at each step. A duration of zero skips the loop, so only the two end values are reported.
 */
using EngineCore.TaskSystem;

namespace App;

/// <summary>Tweens a number between two values in the world's frame time.</summary>
public class TweenTask(
    World world,
    EaseType easeType,
    float duration,
    float from,
    float to,
    Action<float>? onTweenProgress,
    Func<float>? getSpeed = null
) : BaseTask
{
    public EaseType Type { get; set; } = easeType;
    public float Duration { get; set; } = duration;
    public float From { get; set; } = from;
    public float To { get; set; } = to;
    public Action<float>? OnTweenProgress { get; set; } = onTweenProgress;

    /// <summary>The tween's time scale. It follows the speed function if one was given.</summary>
    public float Speed { get; set; } = 1;

    public float GetDefaultDeltaTime()
    {
        Speed = getSpeed?.Invoke() ?? Speed;
        return world.FrameTime * Speed;
    }

    protected override void Enter()
    {
        base.Enter();
        OnTweenProgress?.Invoke(From);
    }

    protected override IEnumerator Execute()
    {
        var ease = Ease.GetFunc(Type);
        var timer = 0f;
        var difference = To - From;
        while (timer < Duration)
        {
            yield return null;
            timer += GetDefaultDeltaTime();
            // The clamp stops an overshoot: timer 1.02 of duration 1 gives ease 1. From 10 to 20,
            // an eased 0.25 reports 12.5.
            OnTweenProgress?.Invoke(From + difference * ease(Math.Clamp(timer / Duration, 0, 1)));
        }
    }

    protected override void Exit()
    {
        base.Exit();
        OnTweenProgress?.Invoke(To);
    }
}
