namespace EngineCore.GuiSystem;

public class GuiViewComponentScrollbar : GuiViewComponentSetFloatBase
{
    public ScrollBar Scrollbar { get; set; } = null!;

    /// <summary>If true, the value sets the handle's size instead of its position.</summary>
    public bool SetSize { get; set; }

    public override void SetValue(float value)
    {
        if (SetSize)
            Scrollbar.HandleSize = value;
        else
            Scrollbar.Value = value;
    }
}
