using System.Numerics;

namespace Engine;

/// <summary>
/// The transform of what stands on a canvas: a place and a size relative to the parent's rectangle, in canvas units. On a
/// canvas its world position is the screen pixel of its pivot, counted from the lower left. What is written reads back at once.
/// </summary>
public sealed class Rectangle : Transform
{
    /// <summary>The point of the parent's rectangle, 0 to 1 from its lower left corner, that the own lower left corner keeps its distance to.</summary>
    public Vector2 AnchorMin { get; set; } = new(0.5f);

    /// <summary>The point of the parent's rectangle that the own upper right corner keeps its distance to.</summary>
    public Vector2 AnchorMax { get; set; } = new(0.5f);

    /// <summary>The own point, 0 to 1 from the lower left corner, that stands at the position and about which it turns and grows.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>Place of the pivot, counted from the anchors.</summary>
    public Vector2 AnchoredPosition { get; set; }

    /// <summary>As <see cref="AnchoredPosition"/>, with the depth that is carried along.</summary>
    public Vector3 AnchoredPosition3 { get; set; }

    /// <summary>How much larger it is than the room between its anchors.</summary>
    public Vector2 SizeDelta { get; set; }

    /// <summary>The resulting width and height. Setting it changes <see cref="SizeDelta"/>.</summary>
    public Vector2 Size { get; set; }

    /// <summary>The resulting width.</summary>
    public float Width => Size.X;

    /// <summary>The resulting height.</summary>
    public float Height => Size.Y;

    /// <summary>True if layouts leave it where it is.</summary>
    public bool IgnoresLayout { get; set; }

    /// <summary>The canvas that it stands on, or null: then it is neither drawn nor hit.</summary>
    public Canvas? Canvas => throw new NotImplementedException();

    /// <summary>Its area in its own space, counted from the pivot.</summary>
    public Area Area => throw new NotImplementedException();

    /// <summary>True if a pixel of the screen lies in it.</summary>
    public bool Contains(Vector2 pixel) => throw new NotImplementedException();

    /// <summary>Pins it to a corner, an edge or the middle of the parent: its own such point then stands there, moved by x and y.</summary>
    public Rectangle Pin(Alignment to, float x, float y, float width, float height) => throw new NotImplementedException();

    /// <summary>Stretches it over the parent, with a margin on each side.</summary>
    public Rectangle Stretch(float left = 0, float lower = 0, float right = 0, float upper = 0) => throw new NotImplementedException();
}

/// <summary>Gives every scene object its rectangle.</summary>
public static class Rectangles
{
    extension(EngineObject target)
    {
        /// <summary>
        /// The object's rectangle. What is made below a rectangle has one; any other object, such as the root of a screen's
        /// template, gets it in place of its plain transform when this is first asked for, so ask before keeping that one.
        /// </summary>
        public Rectangle Rectangle => throw new NotImplementedException();
    }
}
