using System.Numerics;

namespace Engine;

/// <summary>A spline through the direct children of its object, for camera dollies.</summary>
public sealed class CameraPath : Component
{
    /// <summary>True if the last point leads on to the first one.</summary>
    public bool Loops { get; set; }

    /// <summary>The place at a position that counts points: 1.5 is half-way from the second to the third. Round and round if it loops, else held at the ends.</summary>
    public Vector3 At(double position)
    {
        var points = Transform.Children;
        if (points.Count < 2)
            return points.Count == 0 ? Transform.Position : points[0].Position;
        var at = (float)(Loops ? position - Math.Floor(position / points.Count) * points.Count : Math.Clamp(position, 0, points.Count - 1));
        var from = Math.Min((int)at, Loops ? points.Count - 1 : points.Count - 2);
        var s = at - from;
        var a = Point(from - 1);
        var b = Point(from);
        var c = Point(from + 1);
        var d = Point(from + 2);
        return (2 * b + (c - a) * s + (2 * a - 5 * b + 4 * c - d) * (s * s) + (3 * b - a - 3 * c + d) * (s * s * s)) / 2;

        Vector3 Point(int index) => points[Loops ? (index + points.Count) % points.Count : Math.Clamp(index, 0, points.Count - 1)].Position;
    }
}

/// <summary>Lets the virtual camera on its object ride on a path.</summary>
public sealed class CameraDolly : Component
{
    /// <summary>The path; null leaves the camera where it is.</summary>
    public CameraPath? Path { get; set; }

    /// <summary>How far along, as <see cref="CameraPath.At"/> counts. May go on for ever.</summary>
    public double PathPosition { get; set; }
}
