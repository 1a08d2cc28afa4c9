using Engine;

namespace App;

/// <summary>Stands beside a label and names its text; the screen that opens looks it up.</summary>
public class TextLocalizer : Component
{
    public string LocalizeKey = "";

    public virtual void SetText(string text) { }
}
