using System.Numerics;

namespace Engine;

/// <summary>Draws a camera-facing ribbon through a list of points.</summary>
public sealed class LineRenderer : Renderer
{
    Vector3[] _points = [];

    /// <summary>Number of points. New ones are at the origin.</summary>
    public int Count
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegative(value);
            if (value > _points.Length)
                Array.Resize(ref _points, value);
            if (value < field)
                Array.Clear(_points, value, field - value);
            field = value;
        }
    }

    /// <summary>True if the points move with the object, false if they are places in the world.</summary>
    public bool IsLocal { get; set; }

    /// <summary>Width in metres at the first point.</summary>
    public float StartWidth { get; set; } = 0.05f;

    /// <summary>Width in metres at the last point.</summary>
    public float EndWidth { get; set; } = 0.05f;

    /// <summary>Colour at the first point.</summary>
    public Color StartColor { get; set; } = Color.White;

    /// <summary>Colour at the last point.</summary>
    public Color EndColor { get; set; } = Color.White;

    /// <summary>One of the points.</summary>
    public Vector3 this[int index]
    {
        get => _points.AsSpan(0, Count)[index];
        set => _points.AsSpan(0, Count)[index] = value;
    }

    /// <inheritdoc/>
    public override Bounds Bounds
    {
        get
        {
            var box = Bounds.Of(_points.AsSpan(0, Count));
            return (IsLocal ? box.Transform(Matrix) : box).Grown(Math.Max(StartWidth, EndWidth) / 2);
        }
    }

    internal override void Draw(DrawList list, in View view)
    {
        if (Count < 2)
            return;
        list.BeginLoose();
        for (var i = 0; i < Count; i++)
        {
            var part = i / (Count - 1f);
            var point = IsLocal ? Vector3.Transform(_points[i], Matrix) : _points[i];
            list.AddToBand(point, StartWidth + (EndWidth - StartWidth) * part, Color.Lerp(StartColor, EndColor, part), part);
        }
        list.EndBand();
        list.EndLoose(Material, null, Bounds.Center);
    }
}
