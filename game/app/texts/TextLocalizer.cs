using Engine;

namespace App;

/// <summary>Stands beside a label and names its text; the screen that opens looks it up.</summary>
public class TextLocalizer : Component
{
    public string LocalizeKey = "";

    public virtual void SetText(string text) { }
}

public class LabelLocalizer : TextLocalizer
{
    Label? _label;

    public override void SetText(string text) => (_label ??= Object.Get<Label>()!).Text = text;
}
