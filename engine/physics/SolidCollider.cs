using System.Numerics;

namespace Engine;

/// <summary>A collider of one convex piece.</summary>
public abstract class SolidCollider : Collider
{
    Obstacle _shape;

    private protected SolidCollider() { }

    /// <summary>Calculates the shape in world space.</summary>
    private protected abstract Obstacle Shape();

    /// <summary>The shape in world space, recalculated if it is stale.</summary>
    private protected ref readonly Obstacle Fresh
    {
        get
        {
            CatchUp();
            return ref _shape;
        }
    }

    private protected sealed override void Place()
    {
        _shape = Shape();
        Bounds = _shape.Bounds;
    }

    internal sealed override float Cast(Vector3 from, Vector3 unit, float length) => _shape.Cast(from, unit);

    internal sealed override bool Touches(Vector3 p, Vector3 q, float radius) => _shape.Gap(p, q, out _, out _) <= radius;

    internal sealed override void Collect(in Bounds region, List<Obstacle> into)
    {
        if (Bounds.Touches(region))
            into.Add(_shape);
    }

    internal sealed override Obstacle[] Hull() => [Fresh];

    private protected sealed override Vector3 Closest(Vector3 point) =>
        _shape.Gap(point, point, out _, out var contact) > 0 ? contact : point;

    /// <summary>A capsule that lies along an axis of the object, round ends included in its height.</summary>
    private protected Obstacle Capsule(Vector3 center, float radius, float height, Vector3 axis)
    {
        var scale = Vector3.Abs(Transform.Scale);
        var along = Vector3.Dot(scale, axis);
        var across = scale * (Vector3.One - axis);
        radius *= MathF.Max(across.X, MathF.Max(across.Y, across.Z));
        var half = Vector3.Transform(axis, Transform.Rotation) * MathF.Max(height * along / 2 - radius, 0);
        var middle = Transform.ToWorld(center);
        return Obstacle.Round(middle - half, middle + half, radius);
    }
}
