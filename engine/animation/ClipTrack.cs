using System.Numerics;

namespace Engine;

/// <summary>
/// One object's local transform over a clip. Each list is sampled at even intervals; a single entry is constant, and an empty list leaves
/// that property unchanged.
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

    /// <summary>Overwrites the animated properties of a pose with their values at a normalised time.</summary>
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
