namespace EngineCore.GuiSystem;

/// <summary>Shows the model's text, optionally through a format such as "x{0}".</summary>
public class GuiViewComponentRichLabel : GuiViewComponentTextBase
{
    public Label Label { get; set; } = null!;

    public string Format { get; set; } = "";

    public override void SetText(string text) => Label.Text = Format.Length > 0 ? string.Format(Format, text) : text;
}
