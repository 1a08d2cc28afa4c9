/*
 * Shows one text on several labels, each with its own format.
 */
namespace EngineCore.GuiSystem;

/// <inheritdoc cref="GuiViewComponentRichLabel"/>
public class GuiViewComponentRichLabelTextList : GuiViewComponentTextBase
{
    public IReadOnlyList<Settings> Labels { get; set; } = [];

    public record Settings(Label Label, string Format = "");

    public override void SetText(string text)
    {
        // With the format "x{0}" the text "5" becomes "x5"; an empty format shows it unchanged.
        foreach (var (label, format) in Labels)
            label.Text = format.Length > 0 ? string.Format(format, text) : text;
    }
}
