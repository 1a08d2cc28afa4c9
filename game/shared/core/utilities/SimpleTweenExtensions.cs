using System.Collections;
using Engine;

namespace Game.Utilities;

/// <summary>Routines that lead a number along an easing curve, on whatever clock the caller has.</summary>
public static class SimpleTweenExtensions
{
    /// <summary>Reports from the second step on, and the end last; without a duration, nothing.</summary>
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
