namespace Engine;

/// <summary>Shows a sprite upright in the object's own plane, from both sides.</summary>
public sealed class SpriteRenderer : Renderer
{
    /// <summary>The sprite, or null to show nothing.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>The colour that the sprite is multiplied with.</summary>
    public Color Color { get; set; } = Color.White;

    /// <inheritdoc/>
    public override Bounds Bounds => throw new NotImplementedException();
}
