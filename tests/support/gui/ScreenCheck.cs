namespace Tests.Gui;

/// <summary>Finds the mistyped keys of open screens, which a player would see as an empty label, a dead button or a raw text key.</summary>
public static class ScreenCheck
{
    const string TextKeyPrefix = "key_";

    public static void AssertComplete(GUIManager guiManager)
    {
        var faults = guiManager.History.SelectMany(screen => FindFaults(screen.View.Object)).Distinct().ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Fails if a control of a screen lies outside the window or behind something else, unless scrolling brings it out.</summary>
    public static void AssertClickable(SceneObject screen)
    {
        List<Control> controls = [];
        screen.GetAllBelow(controls);
        Assert.All(controls, control => Assert.True(IsClickable(control), $"{control.Object.Name} in {screen.Name} can't be clicked."));

        bool IsClickable(Control control)
        {
            var place = control.Rectangle;
            var center = place.ToWorld(new(place.Area.Center, 0));
            var middle = new Vector2(center.X, center.Y);
            // What closes a window on a tap beside it covers the whole screen, so its middle lies behind that window.
            return place.Size == screen.Rectangle.Size
                || control.Object.GetAbove<ScrollView>() is { } list && !list.Rectangle.Contains(middle)
                || screen.World.Pointers.Find(middle)?.Object.GetAbove<Control>() == control;
        }
    }

    /// <summary>Hidden parts count too; list elements only if the screen has some.</summary>
    public static IEnumerable<string> FindFaults(SceneObject screen)
    {
        foreach (var view in FindAll<GuiViewComponentContainer>(screen))
        foreach (var key in view.UnboundKeys)
            yield return $"{screen.Name}: the view key \"{key}\" of {view.Object.Name} has no model of its type.";

        var fixedKeys = FindAll<TextLocalizer>(screen).Select(localizer => localizer.LocalizeKey);
        var shownKeys = FindAll<Label>(screen)
            .Select(label => label.Text)
            .Where(text => text.StartsWith(TextKeyPrefix, StringComparison.OrdinalIgnoreCase));
        var translated = FindTranslatedKeys(screen.World.Host.Library);
        foreach (var key in fixedKeys.Where(key => !translated.Contains(key)).Concat(shownKeys))
            yield return $"{screen.Name}: the text key \"{key}\" is not translated into every language.";
    }

    static HashSet<string> FindTranslatedKeys(Library library)
    {
        var languages = ReadLines("Langs").Where(line => line.Length > 0).Select(line => ReadLines(line.Split('\t')[0])).ToList();
        return [.. ReadLines("Keys").Where((_, i) => languages.TrueForAll(texts => i < texts.Length && texts[i].Length > 0))];

        string[] ReadLines(string file) => library.Load<string>("Localization/" + file)!.Replace("\r", "").Split('\n');
    }

    static List<T> FindAll<T>(SceneObject screen)
        where T : class
    {
        List<T> found = [];
        screen.GetAllBelow(found, alsoInactive: true);
        return found;
    }
}
