namespace App;

/// <summary>Holds the translation key of the label on its object. The view translates it when it opens.</summary>
public class TextLocalizer : Component
{
    public string LocalizeKey = "";

    public virtual void SetText(string text) { }
}
