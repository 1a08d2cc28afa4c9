/*
 * Finds the label on first use and keeps it for later texts.
 */
namespace App;

public class LabelLocalizer : TextLocalizer
{
    Label? _label;

    public override void SetText(string text) => (_label ??= Object.Get<Label>()!).Text = text;
}
