using System.Numerics;

namespace Engine;

/// <summary>Room that stays free along the edges, in units.</summary>
public readonly record struct Padding(float Left, float Lower, float Right, float Upper)
{
    /// <summary>The same room on all sides.</summary>
    public Padding(float all)
        : this(all, all, all, all) { }
}

/// <summary>
/// Arranges the rectangles directly below its object in their order, before the picture is drawn. Inactive ones don't count.
/// </summary>
public abstract class Layout : Component, IArranged
{
    bool _isStale;
    bool _isArranging;

    private protected Layout() { }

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
        World.LayoutQueue.Settle(this.Rectangle);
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
        Invalidate();
    }

    /// <summary>Marks the layout as stale.</summary>
    internal void Invalidate()
    {
        if (_isStale || _isArranging || !IsRunning)
            return;
        _isStale = true;
        World.LayoutQueue.Add(this);
    }

    internal override void Resized() => Invalidate();

    /// <inheritdoc/>
    protected internal sealed override void Enabled()
    {
        this.Rectangle.OwnLayout = this;
        Invalidate();
    }

    /// <inheritdoc/>
    protected internal sealed override void Disabled()
    {
        this.Rectangle.OwnLayout = null;
        _isStale = false;
    }

    /// <summary>The next child to arrange, from an index on; null after the last.</summary>
    private protected static Rectangle? Next(Rectangle own, ref int place)
    {
        while (place < own.Children.Count)
            if (own.Children[place++] is Rectangle { IgnoresLayout: false } child && child.Object.Active)
                return child;
        return null;
    }

    /// <summary>Moves a child's lower left corner to a point relative to this rectangle's own.</summary>
    private protected static void Put(Rectangle own, Rectangle child, Vector2 corner) =>
        child.LocalPosition = new Vector3(own.Area.Min + corner + child.Pivot * child.Size, child.LocalPosition.Z);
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
