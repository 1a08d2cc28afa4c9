using Tests.Gui;

namespace Tests.Flow;

/// <summary>Says where a screen's controls are by laying out its template, so that a test follows changes of the layout.</summary>
sealed class ScreenLayouts : IDisposable
{
    readonly Desk _desk = Desk.WithContent();
    readonly Dictionary<ViewDescription, SceneObject> _screens = [];

    /// <summary>The size of the window that all positions refer to.</summary>
    public Vector2 Size => _desk.World.Host.Screen.Size;

    /// <summary>The middle of the button that is labelled with this text key, or has this name.</summary>
    public Vector2 FindButton(ViewDescription view, string keyOrName)
    {
        var text = _desk.Stage.Container.Resolve<ManagerLocalization>().GetTranslate(keyOrName);
        return Find<Button>(
            view,
            button =>
                button.Object.Name == keyOrName || text.Equals(button.Object.GetBelow<Label>()?.Text, StringComparison.OrdinalIgnoreCase),
            keyOrName,
            across: 0.5f
        );
    }

    /// <summary>A point in the screen's text field, from 0 at its left end to 1 at its right end.</summary>
    public Vector2 FindInTextField(ViewDescription view, float across) => Find<TextField>(view, _ => true, "text field", across);

    public void Dispose() => _desk.Dispose();

    Vector2 Find<T>(ViewDescription view, Predicate<T> isWanted, string what, float across)
        where T : Control
    {
        List<T> controls = [];
        LayOut(view).GetAllBelow(controls);
        var place = (controls.FindLast(isWanted) ?? throw new ArgumentException($"{view.PathToTemplate} has no {what}.")).Object.Rectangle;
        var local = place.Area.Center + new Vector2((across - 0.5f) * place.Area.Size.X, 0);
        var point = place.ToWorld(new Vector3(local, 0));
        return new(point.X, Size.Y - point.Y);
    }

    SceneObject LayOut(ViewDescription view)
    {
        if (_screens.TryGetValue(view, out var screen))
            return screen;
        screen = _desk.GuiManager.CreateWidget<GUIWidget>(view).Object;
        screen.Transform.SetParent(_desk.Stage.Root.GetRoot(UILayers.Screen), keepWorld: false);
        screen.Rectangle.Stretch();
        screen.Active = true;
        // Lets the opening animation end.
        _desk.Step(1);
        _screens.Add(view, screen);
        return screen;
    }
}
