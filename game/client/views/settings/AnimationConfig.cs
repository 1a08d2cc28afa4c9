namespace Client.Views;

/// <summary>The timing of a tween.</summary>
public class AnimationConfig
{
    public float Duration { get; init; } = 1;

    public float Delay { get; init; }

    public EaseType EaseType { get; init; } = EaseType.ExpoOut;

    /// <summary>True for <see cref="EaseType"/>, false for <see cref="Curve"/>.</summary>
    public bool UseEase { get; init; }

    public Curve Curve { get; init; } = new();
}

public static class AnimationConfigExtensions
{
    /// <summary>Applies the delay and the easing. The duration is given when the tween is made.</summary>
    public static Tween ConfigureAnimateConfig(this Tween tween, AnimationConfig config) =>
        config.UseEase ? tween.Delay(config.Delay).Ease(config.EaseType) : tween.Delay(config.Delay).Ease(config.Curve);
}
