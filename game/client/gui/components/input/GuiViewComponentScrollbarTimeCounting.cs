namespace EngineCore.GuiSystem;

/// <summary>Fills a bar as real time passes between two moments, counted in seconds since the start of the application.</summary>
public class GuiViewComponentScrollbarTimeCounting : GuiViewComponentBase<ModelComponentDoubleFloat>
{
    public ScrollBar Scrollbar { get; set; } = null!;

    /// <summary>If true, the bar empties over time.</summary>
    public bool Inverse { get; set; }

    protected override void CustomInit() => Run(Counting());

    IEnumerator Counting()
    {
        while (true)
        {
            var start = Model.Value1.Value;
            var end = Model.Value2.Value;
            var part = start == end ? 0 : Math.Clamp(((float)World.RealTime - start) / (end - start), 0, 1);
            Scrollbar.HandleSize = Inverse ? 1 - part : part;
            yield return null;
        }
    }
}
