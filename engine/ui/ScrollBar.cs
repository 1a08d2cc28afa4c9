using System.Numerics;

namespace Engine;

/// <summary>A handle on a track. Serves as slider and as progress bar too.</summary>
public sealed class ScrollBar : Control
{
    float _gripped;

    /// <summary>Place of the handle, 0 to 1 from the left, or from the top if it is vertical. Setting another value raises <see cref="Changed"/>.</summary>
    public float Value
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (field == value)
                return;
            field = value;
            PlaceHandle();
            Changed?.Invoke(value);
        }
    }

    /// <summary>Length of the handle, 0 to 1 of the track's.</summary>
    public float HandleSize
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            PlaceHandle();
        }
    } = 0.2f;

    /// <summary>True if it runs from top to bottom.</summary>
    public bool IsVertical
    {
        get;
        set
        {
            field = value;
            PlaceHandle();
        }
    }

    /// <summary>The handle: a rectangle below this object's, which is the track. Its <see cref="Rectangle.SizeDelta"/> makes it larger than its part of the track.</summary>
    public Rectangle? Handle
    {
        get;
        set
        {
            field = value;
            PlaceHandle();
        }
    }

    /// <summary>After each change of the value, by a pointer or by code, with the new value.</summary>
    public event Action<float>? Changed;

    private protected override PointerKinds WantedToo => PointerKinds.Drags;

    void PlaceHandle()
    {
        if (Handle is not { } handle)
            return;
        var start = Value * (1 - HandleSize);
        var end = start + HandleSize;
        (handle.AnchorMin, handle.AnchorMax) = IsVertical
            ? (new Vector2(0, 1 - end), new Vector2(1, 1 - start))
            : (new Vector2(start, 0), new Vector2(end, 1));
    }

    private protected override void Hear(PointerKinds kind, Pointer pointer)
    {
        if (kind is not (PointerKinds.Down or PointerKinds.Dragged))
            return;
        var track = this.Rectangle;
        var local = track.ToLocal(new Vector3(pointer.Position, track.Position.Z));
        var place = (new Vector2(local.X, local.Y) - track.Area.Min) / track.Size;
        var along = IsVertical ? 1 - place.Y : place.X;
        var room = 1 - HandleSize;
        if (room <= 0)
            return;
        // A press on the handle drags it from where it was gripped. A press beside it centres the handle there.
        if (kind == PointerKinds.Down)
            _gripped = Handle is { } handle && handle.Contains(pointer.Position) ? along - Value * room : HandleSize / 2;
        Value = (along - _gripped) / room;
    }
}
