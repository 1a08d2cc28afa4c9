/*
 * Moves an object's scale from one vector to another, frame by frame, in the coroutine that the
 * base class starts for each request. Unbinding in the middle jumps to the final scale.
 */
namespace EngineCore.GuiSystem;

/// <summary>Scales an object when asked to.</summary>
public class GuiViewComponentTweenScale : GuiViewComponentAnimation
{
    public EaseType Type { get; set; } = EaseType.QuadOut;

    public float Duration { get; set; } = HouseStyle.Motion;

    public Vector3 FromScale { get; set; }

    public Vector3 ToScale { get; set; } = Vector3.One;

    public SceneObject Target { get; set; } = null!;

    protected override void CustomUninit()
    {
        // Resets the scale, because the next user of the pooled view may not animate it.
        if (IsPlaying)
            SetProgress(1);
    }

    protected override IEnumerator Play(AnimateArgs request)
    {
        var ease = Ease.GetFunc(Type);
        SetProgress(0);
        for (var time = 0f; time < Duration; )
        {
            yield return null;
            // The speed is read again each frame, so it can change midway; at speed 2, a duration
            // of 0.4 s takes 0.2 s.
            time += ProcessAggregator.DeltaTime * request.SpeedProvider.Speed;
            SetProgress(ease(Math.Clamp(time / Duration, 0, 1)));
        }
        // Also sets the final scale when the duration is zero and the loop never runs.
        SetProgress(1);
    }

    void SetProgress(float progress) => Target.Transform.LocalScale = Vector3.Lerp(FromScale, ToScale, Math.Clamp(progress, 0, 1));
}
