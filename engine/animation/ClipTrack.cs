using System.Numerics;

namespace Engine;

/// <summary>
/// The local placement of one object over a clip. Each list is spread evenly over the clip's length: one entry stands still,
/// two go straight from start to end; an empty list leaves that part as it is.
/// </summary>
public sealed class ClipTrack(string target)
{
    /// <summary>The name of the object.</summary>
    public string Target { get; } = target;

    /// <summary>Local positions.</summary>
    public ReadOnlyMemory<Vector3> Positions { get; init; }

    /// <summary>Local rotations.</summary>
    public ReadOnlyMemory<Quaternion> Rotations { get; init; }

    /// <summary>Local scales.</summary>
    public ReadOnlyMemory<Vector3> Scales { get; init; }

    /// <summary>Replaces what the track moves by its values part of the way through the clip.</summary>
    internal void Sample(float part, ref Pose pose)
    {
        var positions = Positions.Span;
        if (positions.Length > 0)
        {
            var at = Split(part, positions.Length, out var between);
            pose.Position = between == 0 ? positions[at] : Vector3.Lerp(positions[at], positions[at + 1], between);
        }
        var rotations = Rotations.Span;
        if (rotations.Length > 0)
        {
            var at = Split(part, rotations.Length, out var between);
            pose.Rotation = between == 0 ? rotations[at] : Quaternion.Lerp(rotations[at], rotations[at + 1], between);
        }
        var scales = Scales.Span;
        if (scales.Length > 0)
        {
            var at = Split(part, scales.Length, out var between);
            pose.Scale = between == 0 ? scales[at] : Vector3.Lerp(scales[at], scales[at + 1], between);
        }
    }

    static int Split(float part, int count, out float between)
    {
        var place = part * (count - 1);
        var at = Math.Min((int)place, count - 1);
        between = at == count - 1 ? 0 : place - at;
        return at;
    }
}

/// <summary>The local placement of an object.</summary>
struct Pose
{
    public Vector3 Position;
    public Quaternion Rotation;
    public Vector3 Scale;
}
