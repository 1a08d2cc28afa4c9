using System.Numerics;

namespace Engine;

/// <summary>Ties the rigid body of its object to another one at a point, as a shoulder does.</summary>
public sealed class Joint : Component
{
    /// <summary>The body it hangs on. Without one the joint does nothing.</summary>
    public RigidBody? Connected { get; set; }

    /// <summary>The point that both share, in this object's space.</summary>
    public Vector3 Anchor { get; set; }

    /// <summary>The bone's own direction, in this object's space.</summary>
    public Vector3 Direction { get; set; } = Vector3.UnitY;

    /// <summary>How far the bone may swing away from where it points at first, in degrees.</summary>
    public float Swing { get; set; } = 45;

    /// <summary>How far the bone may turn about its own direction, either way, in degrees.</summary>
    public float Turn { get; set; } = 20;
}
