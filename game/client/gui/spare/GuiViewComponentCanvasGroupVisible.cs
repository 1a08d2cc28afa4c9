namespace EngineCore.GuiSystem;

/// <summary>Fades a group in while the flag is set, and out while it is not.</summary>
public class GuiViewComponentCanvasGroupVisible : GuiViewComponentBoolBase
{
    public Group CanvasGroup { get; set; } = null!;

    /// <summary>Opacity that is gained in a second.</summary>
    public float AlphaSpeedUpChange { get; set; } = 1 / HouseStyle.Motion;

    /// <summary>Opacity that is lost in a second.</summary>
    public float AlphaSpeedDownChange { get; set; } = 1 / HouseStyle.Motion;

    /// <summary>The initial opacity; null keeps the current one.</summary>
    public float? Default { get; set; }

    public override void SetValue(bool value) { }

    protected override void CustomInit()
    {
        if (Default is { } alpha)
            CanvasGroup.Alpha = alpha;
        Run(Fading());
    }

    IEnumerator Fading()
    {
        while (true)
        {
            var speed = Model.Value.Value ? AlphaSpeedUpChange : -AlphaSpeedDownChange;
            CanvasGroup.Alpha = Math.Clamp(CanvasGroup.Alpha + speed * ProcessAggregator.DeltaTime, 0, 1);
            yield return null;
        }
    }
}
