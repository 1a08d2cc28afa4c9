/*
 * Writes the model's text to a label just as it is.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentText : GuiViewComponentTextBase
{
    public Label Label { get; set; } = null!;

    public override void SetText(string text) => Label.Text = text;
}
