using System.Numerics;

namespace Engine;

/// <summary>
/// The transform of what stands on a canvas: a place and a size relative to the parent's rectangle, in canvas units. On a
/// canvas its world position is the screen pixel of its pivot, counted from the lower left. What is written reads back at once.
/// </summary>
public sealed class Rectangle : Transform
{
    static readonly Vector2 _half = new(0.5f);

    Vector3 _anchoredPosition;
    Vector2 _size;
    bool _isSizeStale = true;

    /// <summary>The anchor of the lower left corner in the parent's rectangle, from 0 to 1.</summary>
    public Vector2 AnchorMin
    {
        get;
        set => Change(ref field, value);
    } = _half;

    /// <summary>The anchor of the upper right corner in the parent's rectangle, from 0 to 1.</summary>
    public Vector2 AnchorMax
    {
        get;
        set => Change(ref field, value);
    } = _half;

    /// <summary>The pivot for position, rotation and scale, from 0 to 1 from the lower left corner.</summary>
    public Vector2 Pivot
    {
        get;
        set => Change(ref field, value);
    } = _half;

    /// <summary>Place of the pivot, counted from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => new(_anchoredPosition.X, _anchoredPosition.Y);
        set => AnchoredPosition3 = new Vector3(value, _anchoredPosition.Z);
    }

    /// <summary>As <see cref="AnchoredPosition"/>, with the depth that is carried along.</summary>
    public Vector3 AnchoredPosition3
    {
        get => _anchoredPosition;
        set
        {
            if (_anchoredPosition == value)
                return;
            _anchoredPosition = value;
            Moved();
        }
    }

    /// <summary>How much larger it is than the room between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get;
        set => Change(ref field, value);
    } = new(100);

    /// <summary>The resulting width and height. Setting it changes <see cref="SizeDelta"/>.</summary>
    public Vector2 Size
    {
        get
        {
            if (_isSizeStale)
            {
                _size = SizeDelta;
                if (AnchorMin != AnchorMax && Parent is Rectangle parent)
                    _size += parent.Size * (AnchorMax - AnchorMin);
                _isSizeStale = false;
            }
            return _size;
        }
        set => SizeDelta += value - Size;
    }

    /// <summary>The resulting width.</summary>
    public float Width => Size.X;

    /// <summary>The resulting height.</summary>
    public float Height => Size.Y;

    /// <summary>Its area in its own space, counted from the pivot.</summary>
    public Area Area
    {
        get
        {
            var size = Size;
            return new Area(-Pivot * size, (Vector2.One - Pivot) * size);
        }
    }

    /// <inheritdoc/>
    public override Vector3 LocalPosition
    {
        get => _anchoredPosition + Origin;
        set => AnchoredPosition3 = value - Origin;
    }

    /// <summary>True if layouts leave it where it is.</summary>
    public bool IgnoresLayout
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Parent?.Rearranged();
        }
    }

    /// <summary>True if it takes the room that the others leave in a row or column.</summary>
    public bool Grows
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Parent?.Rearranged();
        }
    }

    /// <summary>The canvas that it stands on, or null: then it is neither drawn nor hit.</summary>
    public Canvas? Canvas
    {
        get
        {
            for (Transform? at = this; at is not null; at = at.Parent)
                if (at is Rectangle { OwnCanvas: { } canvas })
                    return canvas;
            return null;
        }
    }

    internal Canvas? OwnCanvas { get; set; }

    /// <summary>True if it and all below lie in front of the rest of the canvas, outside of all masks.</summary>
    internal bool IsInFront
    {
        get;
        set
        {
            field = value;
            Object.World.CanvasPicture.InvalidateOrder();
        }
    }

    internal Layout? OwnLayout { get; set; }

    /// <summary>Where the position is counted from, in the parent's space.</summary>
    Vector3 Origin
    {
        get
        {
            if (Parent is not Rectangle parent)
                return Vector3.Zero;
            var anchor = AnchorMin + (AnchorMax - AnchorMin) * Pivot;
            return new Vector3((anchor - parent.Pivot) * parent.Size, 0);
        }
    }

    /// <summary>True if a pixel of the screen lies in it.</summary>
    public bool Contains(Vector2 pixel)
    {
        var local = ToLocal(new Vector3(pixel, Position.Z));
        return Area.Contains(new Vector2(local.X, local.Y));
    }

    /// <summary>
    /// Pins it to a corner, an edge or the middle of the parent, by its own point of the same name, with an offset of x and y.
    /// </summary>
    public Rectangle Pin(Alignment to, float x, float y, float width, float height)
    {
        AnchorMin = AnchorMax = Pivot = to.Point();
        AnchoredPosition = new Vector2(x, y);
        SizeDelta = new Vector2(width, height);
        return this;
    }

    /// <summary>Stretches it over the parent, with a margin on each side.</summary>
    public Rectangle Stretch(float left = 0, float lower = 0, float right = 0, float upper = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = new Vector2(-left - right, -lower - upper);
        AnchoredPosition = new Vector2(left, lower) + SizeDelta * Pivot;
        return this;
    }

    internal override Transform NewEmpty() => new Rectangle();

    internal override Transform NewChild() => new Rectangle();

    internal override void CopyPlacement(Transform from)
    {
        base.CopyPlacement(from);
        if (from is Rectangle other)
        {
            AnchorMin = other.AnchorMin;
            AnchorMax = other.AnchorMax;
            Pivot = other.Pivot;
            SizeDelta = other.SizeDelta;
            AnchoredPosition3 = other.AnchoredPosition3;
            IgnoresLayout = other.IgnoresLayout;
            Grows = other.Grows;
        }
        else
        {
            AnchoredPosition3 = from.LocalPosition;
        }
    }

    internal override void Rearranged()
    {
        OwnLayout?.Invalidate();
        Object.World.CanvasPicture.InvalidateOrder();
    }

    private protected override void Reparented() => ChangeSize();

    void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        ChangeSize();
    }

    /// <summary>All that depends on the size is stale: here, in the layout above, and in what is stretched over this.</summary>
    void ChangeSize()
    {
        Moved();
        if (_isSizeStale)
            return;
        _isSizeStale = true;
        var components = Object.Components;
        for (var i = 0; i < components.Count; i++)
            components[i].Resized();
        if (Parent is Rectangle { OwnLayout: { } layout })
            layout.Invalidate();
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is Rectangle child && child.AnchorMin != child.AnchorMax)
                child.ChangeSize();
    }
}

/// <summary>Gives every scene object its rectangle.</summary>
public static class Rectangles
{
    extension(EngineObject target)
    {
        /// <summary>
        /// The object's rectangle. Objects created below a rectangle have one. For any other object, such as the root of a screen's
        /// template, the first access replaces its plain transform, so do not store that transform before.
        /// </summary>
        public Rectangle Rectangle
        {
            get
            {
                var transform = target.Object.Transform;
                if (transform is Rectangle rectangle)
                    return rectangle;
                rectangle = new Rectangle();
                transform.ReplaceWith(rectangle);
                return rectangle;
            }
        }
    }
}
