/*
 * Copies the model's two numbers to the bar, once at the start and again on each change, with the
 * maximum set first.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentDigitalProgressbar : GuiViewComponentBase<ModelComponentDigitalProgressbar>
{
    public DigitalProgressBar ProgressBar { get; set; } = null!;

    protected override void CustomInit()
    {
        Model.OnValueChange += Apply;
        Apply();
    }

    protected override void CustomUninit() => Model.OnValueChange -= Apply;

    void Apply()
    {
        ProgressBar.MaxValue = Model.MaxValue;
        ProgressBar.CurrentValue = Model.CurrentValue;
    }
}
