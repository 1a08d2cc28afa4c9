using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Puts the text into a frame of other text, such as "x{0}".</summary>
public class GuiViewComponentRichLabel : GuiViewComponentTextBase
{
    public Label Label { get; set; } = null!;

    public string Format { get; set; } = "";

    public override void SetText(string text) => Label.Text = Format.Length > 0 ? string.Format(Format, text) : text;
}
