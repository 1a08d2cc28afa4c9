using System.Numerics;

namespace Engine;

/// <summary>A sphere. An uneven scale counts with its greatest axis.</summary>
public sealed class SphereCollider : SolidCollider
{
    /// <summary>The sphere's centre, in the object's space.</summary>
    public Vector3 Center
    {
        get;
        set => Changed(field = value);
    }

    /// <summary>The sphere's radius, before the object's scale.</summary>
    public float Radius
    {
        get;
        set => Changed(field = value);
    } = 0.5f;

    private protected override Obstacle Shape()
    {
        var scale = Vector3.Abs(Transform.Scale);
        var middle = Transform.ToWorld(Center);
        return Obstacle.Round(middle, middle, Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }
}
