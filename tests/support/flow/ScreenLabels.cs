namespace Tests.Flow;

/// <summary>Reads a client's screens and clicks on them. A text is a translation key, or else the text itself.</summary>
public sealed class ScreenLabels(World world, ManagerLocalization localization)
{
    public bool Shows(string text) => Find(text) is not null;

    /// <summary>Clicks on the foremost label with the text. The clock stands still.</summary>
    public void Click(string text)
    {
        world.Step(0);
        Click(Find(text) ?? throw new ArgumentException($"No screen says \"{text}\"."));
    }

    public void Click(Component piece)
    {
        world.Input.Feed.MoveMouse(piece.Rectangle.ToWorld(new Vector3(piece.Rectangle.Area.Center, 0)).AsVector2());
        foreach (var isDown in new[] { true, false })
        {
            world.Input.Feed.Set(Key.MouseLeft, isDown);
            world.Step(0);
        }
        // The next click is none of a double click.
        for (var step = 0; step < 5; step++)
            world.Step(0.1);
    }

    Label? Find(string text)
    {
        var translation = localization.GetTranslate(text);
        List<Label> labels = [];
        world.FindAll(labels);
        return labels.FindLast(label => label.Text.Equals(translation, StringComparison.OrdinalIgnoreCase));
    }
}
