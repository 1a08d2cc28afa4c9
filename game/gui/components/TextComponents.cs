/*
 * Brings a model's text to one or more labels. The base class follows the text and calls SetText
 * at each value; the subclasses write it as it is, or put it into a format first.
 */
using Engine;
using Game.Core;

namespace EngineCore.GuiSystem;

public abstract class GuiViewComponentTextBase : GuiViewComponentBase<ModelComponentText>
{
    public abstract void SetText(string text);

    /// <summary>
    /// Turns null into an empty string here, so that no SetText has to deal with null.
    /// </summary>
    protected override void CustomInit() => Follow(Model.Text, text => SetText(text ?? ""));
}

public class GuiViewComponentText : GuiViewComponentTextBase
{
    public Label Label { get; set; } = null!;

    public override void SetText(string text) => Label.Text = text;
}

/// <summary>Puts the text into a frame of other text, such as "x{0}".</summary>
public class GuiViewComponentRichLabel : GuiViewComponentTextBase
{
    public Label Label { get; set; } = null!;

    public string Format { get; set; } = "";

    /// <summary>
    /// An empty Format means the bare text. With "x{0}", "5" becomes "x5" and an empty text still
    /// leaves "x". Literal braces in Format must be doubled, or string.Format throws.
    /// </summary>
    public override void SetText(string text) => Label.Text = Format.Length > 0 ? string.Format(Format, text) : text;
}

/// <inheritdoc cref="GuiViewComponentRichLabel"/>
public class GuiViewComponentRichLabelTextList : GuiViewComponentTextBase
{
    public IReadOnlyList<Settings> Labels { get; set; } = [];

    public record Settings(Label Label, string Format = "");

    public override void SetText(string text)
    {
        foreach (var (label, format) in Labels)
            label.Text = format.Length > 0 ? string.Format(format, text) : text;
    }
}
