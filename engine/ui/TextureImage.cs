namespace Engine;

/// <summary>A texture over the whole rectangle, such as what a camera draws; nothing without one.</summary>
public sealed class TextureImage : Drawable
{
    /// <summary>The texture, or null to show nothing.</summary>
    public Texture? Texture
    {
        get;
        set => Change(ref field, value);
    }

    internal override Texture? DrawnTexture => Texture;

    private protected override void Draw()
    {
        var area = this.Rectangle.Area;
        if (Texture is not null && !area.IsEmpty)
            Add(QuadKind.Textured, area.Center, area.Size / 2, Color);
    }
}
