using Engine;

namespace EngineCore.GuiSystem;

public class GuiViewComponentScrollbar : GuiViewComponentSetFloatBase
{
    public ScrollBar Scrollbar { get; set; } = null!;

    /// <summary>The value is the length of the handle, not its place.</summary>
    public bool SetSize { get; set; }

    public override void SetValue(float value)
    {
        if (SetSize)
            Scrollbar.HandleSize = value;
        else
            Scrollbar.Value = value;
    }
}
