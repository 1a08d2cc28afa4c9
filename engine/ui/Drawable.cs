namespace Engine;

/// <summary>Something that is seen on a canvas, in the rectangle of its object.</summary>
public abstract class Drawable : Component
{
    private protected Drawable()
    {
    }

    /// <summary>The colour that it is multiplied with.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Opacity of this one element, times that of its colour and of the groups above.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>True if pointers end here instead of reaching what lies behind.</summary>
    public bool CatchesPointer { get; set; } = true;

    /// <summary>What it is drawn with in place of the canvas' own material. Others may use the same one: change a copy.</summary>
    public Material? Material { get; set; }
}
