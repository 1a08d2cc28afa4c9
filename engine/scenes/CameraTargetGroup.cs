using System.Numerics;

namespace Engine;

/// <summary>Several things to look at as one. Its object stands in their midst.</summary>
public sealed class CameraTargetGroup : Component
{
    /// <summary>What belongs to it: how much each pulls the midst to itself, and how many metres around it must show.</summary>
    public List<(Transform Target, float Weight, float Radius)> Targets { get; } = [];

    /// <summary>Metres around the midst that hold all of them.</summary>
    public float Radius { get; private set; }

    /// <summary>Moves to the midst of its targets as they stand now. Cameras that look at it do this by themselves.</summary>
    public void Gather()
    {
        var sum = Vector3.Zero;
        var weights = 0f;
        foreach (var (target, weight, _) in Targets)
        {
            if (!target.Exists())
                continue;
            sum += target.Position * weight;
            weights += weight;
        }
        if (weights <= 0)
            return;
        Transform.Position = sum / weights;
        Radius = 0;
        foreach (var (target, _, radius) in Targets)
            if (target.Exists())
                Radius = MathF.Max(Radius, Vector3.Distance(target.Position, Transform.Position) + radius);
    }
}
