using System.Numerics;

namespace Engine;

/// <summary>An axis of an object.</summary>
public enum Axis
{
    /// <summary>The local X axis.</summary>
    X,

    /// <summary>The local Y axis.</summary>
    Y,

    /// <summary>The local Z axis.</summary>
    Z,
}

/// <summary>A capsule along one axis of its object.</summary>
public sealed class CapsuleCollider : SolidCollider
{
    /// <summary>The capsule's centre, in the object's space.</summary>
    public Vector3 Center
    {
        get;
        set => Changed(field = value);
    }

    /// <summary>The radius of its round ends, before the object's scale.</summary>
    public float Radius
    {
        get;
        set => Changed(field = value);
    } = 0.5f;

    /// <summary>Its full length, round ends included, before the object's scale.</summary>
    public float Height
    {
        get;
        set => Changed(field = value);
    } = 2;

    /// <summary>The axis that it lies along.</summary>
    public Axis Axis
    {
        get;
        set => Changed(field = value);
    } = Axis.Y;

    /// <summary>
    /// True if this capsule, where it stands now, is inside another collider; then also the direction and distance that free
    /// it. Layers and enabled flags don't matter.
    /// </summary>
    public bool Penetrates(Collider other, out Vector3 direction, out float distance)
    {
        var way = Object.Scene.Physics.ComputePenetration(Fresh, other);
        distance = way.Length();
        direction = distance > 0 ? way / distance : Vector3.Zero;
        return distance > 0;
    }

    private protected override Obstacle Shape() =>
        Capsule(
            Center,
            Radius,
            Height,
            Axis switch
            {
                Axis.X => Vector3.UnitX,
                Axis.Y => Vector3.UnitY,
                _ => Vector3.UnitZ,
            }
        );
}
