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

/// <summary>
/// Arranges the rectangles directly below its object in their order, before the picture is drawn. Inactive ones don't count.
/// </summary>
public abstract class Layout : Component, IArranged
{
    bool _isStale;
    bool _isArranging;

    private protected Layout()
    {
    }

    /// <summary>Where the children stand together if there is room left.</summary>
    public Alignment ChildAlignment
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Room that stays free along the edges.</summary>
    public Padding Padding
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>True if its own size follows its children.</summary>
    public bool FitsChildren
    {
        get;
        set => Change(ref field, value);
    }

    bool IArranged.IsStale => _isStale;

    /// <summary>Arranges everything at once, what lies below first.</summary>
    public void Apply()
    {
        World.Arranging.Settle(this.Rectangle);
        ((IArranged)this).Arrange();
    }

    void IArranged.Arrange()
    {
        _isStale = false;
        _isArranging = true;
        Arrange(this.Rectangle);
        _isArranging = false;
    }

    private protected abstract void Arrange(Rectangle own);

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Spoil();
    }

    /// <summary>Something that the arrangement depends on has changed.</summary>
    internal void Spoil()
    {
        if (_isStale || _isArranging || !IsRunning)
            return;
        _isStale = true;
        World.Arranging.Add(this);
    }

    internal override void Resized() => Spoil();

    /// <inheritdoc/>
    protected internal sealed override void Enabled()
    {
        this.Rectangle.OwnLayout = this;
        Spoil();
    }

    /// <inheritdoc/>
    protected internal sealed override void Disabled()
    {
        this.Rectangle.OwnLayout = null;
        _isStale = false;
    }

    /// <summary>The next child that counts, from a place among the children on; null after the last.</summary>
    private protected static Rectangle? Next(Rectangle own, ref int place)
    {
        while (place < own.Children.Count)
            if (own.Children[place++] is Rectangle { IgnoresLayout: false } child && child.Object.Active)
                return child;
        return null;
    }

    /// <summary>Puts the lower left corner of a child at a point, counted from the own one.</summary>
    private protected static void Put(Rectangle own, Rectangle child, Vector2 corner) =>
        child.LocalPosition = new Vector3(own.Area.Min + corner + child.Pivot * child.Size, child.LocalPosition.Z);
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

/// <summary>Arranges children in one line.</summary>
public abstract class LineLayout : Layout
{
    private protected LineLayout()
    {
    }

    /// <summary>Room between neighbours.</summary>
    public float Spacing
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Which sizes of the children it sets.</summary>
    public Stretch Stretch
    {
        get;
        set => Change(ref field, value);
    }

    private protected abstract bool IsColumn { get; }

    private protected sealed override void Arrange(Rectangle own)
    {
        // Written for a row; a column is one with its axes exchanged, which runs down from the top.
        var before = new Vector2(Padding.Left, Padding.Lower);
        var after = new Vector2(Padding.Right, Padding.Upper);
        var room = Turn(own.Size - before - after);
        var alongIsShared = Stretch is Stretch.Along or Stretch.Both;
        var acrossIsFilled = Stretch is Stretch.Across or Stretch.Both;

        var (count, growing, length, thickness) = (0, 0, 0f, 0f);
        for (var place = 0; Next(own, ref place) is { } child; count++)
        {
            var size = Turn(child.Size);
            if (alongIsShared || child.Grows)
                growing++;
            else
                length += size.X;
            thickness = MathF.Max(thickness, size.Y);
        }
        length += Spacing * Math.Max(0, count - 1);
        var share = growing > 0 ? MathF.Max(0, (room.X - length) / growing) : 0;
        length += share * growing;

        if (FitsChildren)
        {
            if (growing == 0)
                room.X = length;
            if (!acrossIsFilled)
                room.Y = thickness;
            own.Size = Turn(room) + before + after;
        }

        var align = ChildAlignment.Point();
        var at = IsColumn ? (room.X - length) * (1 - align.Y) : (room.X - length) * align.X;
        for (var place = 0; Next(own, ref place) is { } child;)
        {
            var size = Turn(child.Size);
            if (alongIsShared || child.Grows)
                size.X = share;
            if (acrossIsFilled)
                size.Y = room.Y;
            child.Size = Turn(size);
            var corner = IsColumn
                ? new Vector2((room.Y - size.Y) * align.X, room.X - at - size.X)
                : new Vector2(at, (room.Y - size.Y) * align.Y);
            Put(own, child, before + corner);
            at += size.X + Spacing;
        }
    }

    Vector2 Turn(Vector2 size) => IsColumn ? new Vector2(size.Y, size.X) : size;
}

/// <summary>Arranges children from left to right.</summary>
public sealed class RowLayout : LineLayout
{
    private protected override bool IsColumn => false;
}

/// <summary>Arranges children from top to bottom.</summary>
public sealed class ColumnLayout : LineLayout
{
    private protected override bool IsColumn => true;
}

/// <summary>Arranges children of one size row by row, from the upper left.</summary>
public sealed class GridLayout : Layout
{
    /// <summary>Room between neighbours, across and down.</summary>
    public Vector2 Spacing
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The size that each child gets.</summary>
    public Vector2 CellSize
    {
        get;
        set => Change(ref field, value);
    } = new(100);

    /// <summary>Cells in a row, or 0 for as many as fit.</summary>
    public int Columns
    {
        get;
        set => Change(ref field, value);
    }

    private protected override void Arrange(Rectangle own)
    {
        var before = new Vector2(Padding.Left, Padding.Lower);
        var after = new Vector2(Padding.Right, Padding.Upper);
        var room = own.Size - before - after;
        var count = 0;
        for (var place = 0; Next(own, ref place) is not null;)
            count++;

        var step = CellSize + Spacing;
        // A hair of tolerance: cells that fill the width exactly must not lose one to rounding.
        var columns = Columns > 0 ? Columns : Math.Max(1, (int)((room.X + Spacing.X) / step.X + 0.001f));
        var rows = (count + columns - 1) / columns;
        var block = Vector2.Max(Vector2.Zero, new Vector2(Math.Min(columns, count), rows) * step - Spacing);
        if (FitsChildren)
        {
            room = new Vector2(Columns > 0 ? block.X : room.X, block.Y);
            own.Size = room + before + after;
        }

        var align = ChildAlignment.Point();
        var corner = before + (room - block) * align + new Vector2(0, block.Y - CellSize.Y);
        var cell = 0;
        for (var place = 0; Next(own, ref place) is { } child; cell++)
        {
            child.Size = CellSize;
            Put(own, child, corner + step * new Vector2(cell % columns, -(cell / columns)));
        }
    }
}
