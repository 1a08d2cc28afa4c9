using System.Numerics;

namespace Engine;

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
        for (var place = 0; Next(own, ref place) is not null; )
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
