using System.Numerics;

namespace Engine;

/// <summary>Which sizes of its children a row or column sets.</summary>
public enum Stretch
{
    /// <summary>None: each keeps its own.</summary>
    None,

    /// <summary>Across: each fills the height of the row or the width of the column.</summary>
    Across,

    /// <summary>The children share the length of the line evenly.</summary>
    Along,

    /// <summary>The children are stretched both along and across the line.</summary>
    Both,
}

/// <summary>Arranges children in one line.</summary>
public abstract class LineLayout : Layout
{
    private protected LineLayout() { }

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

        var count = 0;
        var growing = 0;
        var length = 0f;
        var thickness = 0f;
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
        for (var place = 0; Next(own, ref place) is { } child; )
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
