/*
 * Writes the boolean it receives to the control's IsUsable flag, with no state of its own.
 */
namespace EngineCore.GuiSystem;

/// <summary>Enables or disables a control.</summary>
public class GuiViewComponentUsable : GuiViewComponentBoolBase
{
    public Control Control { get; set; } = null!;

    public override void SetValue(bool value) => Control.IsUsable = value;
}
