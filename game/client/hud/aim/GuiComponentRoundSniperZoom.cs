namespace EngineCore.GuiSystem;

/// <summary>Closes a round opening from beyond the screen down to the scope's radius.</summary>
public class GuiComponentRoundSniperZoom : AbstractGuiComponentSniperZoom
{
    public const string AIM_RADIUS = "_AimRadius";
    public const string SIZE_X = "_SizeX";
    public const string SIZE_Y = "_SizeY";

    /// <summary>The height over the width of the screen for which a scope's radius is given.</summary>
    const float ReferenceShape = 9f / 16;

    float _closed;
    float _endRadius = 1;

    /// <summary>Covers the screen and has a material with a hole.</summary>
    public Image AimSprite { get; set; } = null!;

    /// <summary>The reticle, which is kept as large as the opening.</summary>
    public Rectangle Lens { get; set; } = null!;

    public override void Show(GuiModelSniperAim model)
    {
        _closed = Math.Clamp(Curve.At(model.Progress.Value), 0, 1);
        _endRadius = model.AimRadiusEndValue;
        // A wide-open scope shows nothing, but would still cost a pass over the whole screen.
        AimSprite.IsEnabled = _closed > 0;
        Frame();
    }

    // Each frame, since the window can be resized.
    protected override void Frame()
    {
        var screen = World.Host.Screen.Size;
        if (screen.Y < 1)
            return;
        var size = screen / MathF.Max(screen.X, screen.Y);
        // The radius is a fraction of the width, so on a wider screen the circle would not fit into the height.
        var radius = float.Lerp(1, _endRadius * MathF.Min(1, size.Y / ReferenceShape), _closed);
        var material = AimSprite.Material!;
        material.Set(SIZE_X, size.X);
        material.Set(SIZE_Y, size.Y);
        material.Set(AIM_RADIUS, radius);
        Lens.SizeDelta = new Vector2(2.02f * radius * MathF.Max(screen.X, screen.Y) / Canvas.ScaleIn(screen));
    }
}
