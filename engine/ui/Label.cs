using System.Numerics;

namespace Engine;

/// <summary>Which tags in a text are carried out. All others stay text.</summary>
public enum Markup
{
    /// <summary>None.</summary>
    None,

    /// <summary>Colours only, as in the names that players choose: <c>&lt;color=#RRGGBB&gt;</c>.</summary>
    Color,

    /// <summary>Colours, sizes relative to the label's (<c>&lt;size=60%&gt;</c>) and line breaks (<c>&lt;br&gt;</c>).</summary>
    All,
}

/// <summary>What of its rectangle a label sets itself.</summary>
public enum FitText
{
    /// <summary>Nothing.</summary>
    None,

    /// <summary>The height, to hold all lines.</summary>
    Height,

    /// <summary>Width and height, to hold the text.</summary>
    Both,
}

/// <summary>A text in the rectangle of its object.</summary>
public sealed class Label : Drawable
{
    /// <summary>A label that lets pointers through.</summary>
    public Label() => CatchesPointer = false;

    /// <summary>What it says.</summary>
    public string Text { get; set; } = "";

    /// <summary>Which tags in the text are carried out.</summary>
    public Markup Markup { get; set; }

    /// <summary>The typeface, or null for the built-in one.</summary>
    public Font? Font { get; set; }

    /// <summary>Height of the letters' body in units.</summary>
    public float Size { get; set; } = 24;

    /// <summary>Where the text stands in the rectangle.</summary>
    public Alignment Alignment { get; set; } = Alignment.MiddleCenter;

    /// <summary>True if lines that are too long go on below.</summary>
    public bool Wraps { get; set; }

    /// <summary>Distance of the lines, times that of the typeface.</summary>
    public float LineSpacing { get; set; } = 1;

    /// <summary>What of the rectangle follows the text, before drawing and whenever a layout above asks.</summary>
    public FitText Fit { get; set; }

    /// <summary>A line around the letters.</summary>
    public Outline Outline { get; set; }

    /// <summary>A shadow behind the letters.</summary>
    public Shadow Shadow { get; set; }

    /// <summary>Width and height that the text takes, in units; with <see cref="Wraps"/>, within the rectangle's width.</summary>
    public Vector2 TextSize => throw new NotImplementedException();
}
