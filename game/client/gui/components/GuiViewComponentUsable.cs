using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Whether a control can be used.</summary>
public class GuiViewComponentUsable : GuiViewComponentBoolBase
{
    public Control Control { get; set; } = null!;

    public override void SetValue(bool value) => Control.IsUsable = value;
}
