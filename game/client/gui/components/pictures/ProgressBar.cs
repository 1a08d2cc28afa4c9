namespace EngineCore.GuiSystem;

/// <summary>A bar drawn by stretching images over a fraction of a frame.</summary>
public class ProgressBar : Component
{
    public IReadOnlyList<SpriteSettings> ForegroundSprites { get; set; } = [];

    /// <summary>The rectangle of the full bar.</summary>
    public Rectangle WidgetBorder { get; set; } = null!;

    /// <summary>Fills it from the right.</summary>
    public bool Inverted { get; set; }

    /// <summary>An image anchored to the bar's left edge, and the height it adds beyond its anchors.</summary>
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
