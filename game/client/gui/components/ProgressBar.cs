using System.Numerics;
using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Stretches images over a part of a border.</summary>
public class ProgressBar : Component
{
    public IReadOnlyList<SpriteSettings> ForegroundSprites { get; set; } = [];

    /// <summary>As wide as the full bar.</summary>
    public Rectangle WidgetBorder { get; set; } = null!;

    /// <summary>Fills it from the right.</summary>
    public bool Inverted { get; set; }

    /// <summary>An image pinned to the border's left edge, and how much higher it is than its anchors.</summary>
    public record SpriteSettings(Image Sprite, float HeightDelta = 0);

    public void SetProgress(float progress)
    {
        var full = WidgetBorder.Width;
        var width = Math.Clamp(progress, 0, 1) * full;
        foreach (var (sprite, heightDelta) in ForegroundSprites)
        {
            sprite.Rectangle.SizeDelta = new Vector2(width, heightDelta);
            sprite.Rectangle.AnchoredPosition = new Vector2(Inverted ? full - width : 0, 0);
        }
    }
}
