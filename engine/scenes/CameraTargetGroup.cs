using System.Numerics;

namespace Engine;

/// <summary>A group of camera targets. Its object is placed at their weighted centre.</summary>
public sealed class CameraTargetGroup : Component
{
    /// <summary>The targets, each with its weight and the radius in metres that must be in view.</summary>
    public List<(Transform Target, float Weight, float Radius)> Targets { get; } = [];

    /// <summary>The radius around the centre that contains all targets.</summary>
    public float Radius { get; private set; }

    /// <summary>Moves to the current centre of the targets. Cameras that look at the group call this themselves.</summary>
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
