using System.Numerics;

namespace Engine;

/// <summary>Room that stays free along the edges, in units.</summary>
public readonly record struct Padding(float Left, float Lower, float Right, float Upper)
{
    /// <summary>The same room on all sides.</summary>
    public Padding(float all) : this(all, all, all, all)
    {
    }
}

/// <summary>Which sizes of its children a row or column sets.</summary>
public enum Stretch
{
    /// <summary>None: each keeps its own.</summary>
    None,

    /// <summary>Across: each fills the height of the row or the width of the column.</summary>
    Across,

    /// <summary>Along: they share the length evenly.</summary>
    Along,

    /// <summary>Both.</summary>
    Both,
}

/// <summary>
/// Arranges the rectangles directly below its object in their order, before the picture is drawn. Inactive ones don't count.
/// </summary>
public abstract class Layout : Component
{
    private protected Layout()
    {
    }

    /// <summary>Where the children stand together if there is room left.</summary>
    public Alignment ChildAlignment { get; set; }

    /// <summary>Room that stays free along the edges.</summary>
    public Padding Padding { get; set; }

    /// <summary>True if its own size follows its children.</summary>
    public bool FitsChildren { get; set; }

    /// <summary>Arranges everything at once, the layouts below first.</summary>
    public void Apply() => throw new NotImplementedException();
}

/// <summary>Arranges children from left to right.</summary>
public sealed class RowLayout : Layout
{
    /// <summary>Room between neighbours.</summary>
    public float Spacing { get; set; }

    /// <summary>Which sizes of the children it sets.</summary>
    public Stretch Stretch { get; set; }
}

/// <summary>Arranges children from top to bottom.</summary>
public sealed class ColumnLayout : Layout
{
    /// <summary>Room between neighbours.</summary>
    public float Spacing { get; set; }

    /// <summary>Which sizes of the children it sets.</summary>
    public Stretch Stretch { get; set; }
}

/// <summary>Arranges children of one size row by row, from the upper left.</summary>
public sealed class GridLayout : Layout
{
    /// <summary>Room between neighbours, across and down.</summary>
    public Vector2 Spacing { get; set; }

    /// <summary>The size that each child gets.</summary>
    public Vector2 CellSize { get; set; } = new(100);

    /// <summary>Cells in a row, or 0 for as many as fit.</summary>
    public int Columns { get; set; }
}
