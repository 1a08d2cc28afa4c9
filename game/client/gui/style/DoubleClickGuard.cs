namespace EngineCore.GuiSystem;

/// <summary>
/// Ignores clicks on its button for a moment after the button has appeared. The second click of a double click would otherwise close the
/// window that the first one has opened.
/// </summary>
sealed class DoubleClickGuard : Component
{
    /// <summary>The longest time from the first click of a double click to the second.</summary>
    public const double Seconds = 0.4;

    double _end;

    protected override void Enabled()
    {
        _end = World.GameTime + Seconds;
        Frame();
    }

    protected override void Frame() => Object.Get<Button>()!.IsUsable = World.GameTime >= _end;
}
