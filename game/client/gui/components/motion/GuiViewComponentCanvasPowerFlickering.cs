/*
 * Drives a group's opacity from a power value through a curve. Each change of the value refills a
 * countdown and starts one coroutine unless it is already running. While time is left, the
 * coroutine adds a sine wave to the target opacity, and afterwards it eases without the wave until
 * it may stop.
 */
namespace EngineCore.GuiSystem;

/// <summary>
/// Makes a group's opacity flicker for a while after each change of the value, then settle at the opacity that belongs to the value.
/// </summary>
public class GuiViewComponentCanvasPowerFlickering : GuiViewComponentBase<ModelComponentFloat>
{
    const float Settled = 0.001f;

    ICoroutineProcessor? _processor;
    float _timeLeft;

    public Group CanvasGroup { get; set; } = null!;

    public float FlickeringTimer { get; set; } = 3;

    public float LerpSpeed { get; set; } = 3;

    public float FlickerAmplitude { get; set; } = 0.1f;

    public float FlickerSpeed { get; set; } = 5;

    /// <summary>Maps power to opacity.</summary>
    public Curve AlphaBehaviour { get; set; } = new();

    public void TryStopFlickerProcess()
    {
        _processor?.Stop();
        _processor = null;
    }

    protected override void CustomInit()
    {
        CanvasGroup.Alpha = 0;
        _timeLeft = 0;
        Listen(
            Model.Value.OnValueChanged,
            (_, _) =>
            {
                _timeLeft = FlickeringTimer;
                // A running coroutine picks up the refilled time by itself; a second one would
                // move the opacity twice per frame.
                if (_processor is null or { IsCompleted: true })
                    _processor = Run(Flickering());
            }
        );
    }

    protected override void CustomUninit()
    {
        TryStopFlickerProcess();
        CanvasGroup.Alpha = 0;
    }

    IEnumerator Flickering()
    {
        while (true)
        {
            var target = AlphaBehaviour.At(Model.Value.Value);
            var isSettling = _timeLeft <= 0;
            _timeLeft -= ProcessAggregator.DeltaTime;
            // A target of almost zero gets no wave, so a group without power stays dark.
            if (!isSettling && target > Settled)
                target += FlickerAmplitude * MathF.Sin((float)(FlickerSpeed * World.GameTime));
            // Covers a share of the remaining gap: at a speed of 3 and a frame of 0.02 s, 6
            // percent. The clamp prevents overshoot on long frames.
            CanvasGroup.Alpha += (target - CanvasGroup.Alpha) * Math.Clamp(ProcessAggregator.DeltaTime * LerpSpeed, 0, 1);
            if (isSettling && CanvasGroup.Alpha - target < Settled)
                yield break;
            yield return null;
        }
    }
}
