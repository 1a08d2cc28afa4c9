namespace Game.Utilities;

/// <summary>Tween routines that run on the caller's clock.</summary>
public static class SimpleTweenExtensions
{
    /// <summary>Reports values from the second step on and the end value last. A duration of 0 reports nothing.</summary>
    public static IEnumerator TweenCoroutine(
        EaseType type,
        float duration,
        float from,
        float to,
        Action<float>? onProgress,
        Func<float> getDeltaTime
    )
    {
        var curve = Ease.GetFunc(type);
        var timer = 0f;
        while (timer < duration)
        {
            yield return null;
            timer += getDeltaTime();
            onProgress?.Invoke(MathF.FusedMultiplyAdd(to - from, curve(Math.Clamp(timer / duration, 0, 1)), from));
        }
    }

    public static IEnumerator TweenCoroutine(
        EaseType type,
        float duration,
        float from,
        float to,
        Action<float>? onProgress,
        Action? onComplete,
        Func<float> getDeltaTime
    )
    {
        yield return TweenCoroutine(type, duration, from, to, onProgress, getDeltaTime);
        onComplete?.Invoke();
    }
}
