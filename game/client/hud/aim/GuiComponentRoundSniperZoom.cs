using System.Numerics;
using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Closes a round opening from beyond the screen down to the scope's radius.</summary>
public class GuiComponentRoundSniperZoom : AbstractGuiComponentSniperZoom
{
    public const string AIM_RADIUS = "_AimRadius";
    public const string SIZE_X = "_SizeX";
    public const string SIZE_Y = "_SizeY";

    float _radius = 1;

    /// <summary>Covers the screen and has a material with a hole.</summary>
    public Image AimSprite { get; set; } = null!;

    /// <summary>The reticle, which is kept as large as the opening.</summary>
    public Rectangle Lens { get; set; } = null!;

    public override void Show(GuiModelSniperAim model)
    {
        var closed = Math.Clamp(Curve.At(model.Progress.Value), 0, 1);
        _radius = 1 + closed * (model.AimRadiusEndValue - 1);
        // A wide-open scope shows nothing, but would still cost a pass over the whole screen.
        AimSprite.IsEnabled = closed > 0;
        Frame();
    }

    // Each frame, since the window can be resized.
    protected override void Frame()
    {
        var screen = World.Host.Screen.Size;
        if (screen.Y < 1)
            return;
        var size = screen / MathF.Max(screen.X, screen.Y);
        var material = AimSprite.Material!;
        material.Set(SIZE_X, size.X);
        material.Set(SIZE_Y, size.Y);
        material.Set(AIM_RADIUS, _radius);
        Lens.SizeDelta = new Vector2(2.02f * _radius * Canvas.Height / size.Y);
    }
}
