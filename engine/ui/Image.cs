namespace Engine;

/// <summary>From where an image is filled.</summary>
public enum FillFrom
{
    /// <summary>From the left.</summary>
    Left,

    /// <summary>From the right.</summary>
    Right,

    /// <summary>From below.</summary>
    Below,

    /// <summary>From above.</summary>
    Above,

    /// <summary>Like a clock's hand, from the top.</summary>
    Clockwise,
}

/// <summary>A sprite, or a plain shape without one.</summary>
public sealed class Image : Drawable
{
    /// <summary>The picture, or null for a plain shape.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>True if the sprite keeps its own proportions within the rectangle.</summary>
    public bool KeepsProportions { get; set; }

    /// <summary>How much of it is seen, 0 to 1.</summary>
    public float Fill { get; set; } = 1;

    /// <summary>Where the filled part begins.</summary>
    public FillFrom FillFrom { get; set; }

    /// <summary>Rounded and cut corners.</summary>
    public Corners Corners { get; set; }

    /// <summary>The colour at the lower edge, if it is another than <see cref="Drawable.Color"/>, which then is the upper one's.</summary>
    public Color? LowerColor { get; set; }

    /// <summary>A line along the inner edge.</summary>
    public Outline Outline { get; set; }

    /// <summary>A shadow behind it.</summary>
    public Shadow Shadow { get; set; }
}

/// <summary>A texture over the whole rectangle, such as what a camera draws; nothing without one.</summary>
public sealed class TextureImage : Drawable
{
    /// <summary>The texture, or null to show nothing.</summary>
    public Texture? Texture { get; set; }
}
