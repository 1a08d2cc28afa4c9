using System.Numerics;

namespace Engine;

/// <summary>Lets physics move its object, with the shape of all colliders on it and below it down to the next body.</summary>
public sealed class RigidBody : Component
{
    /// <summary>Its mass in kilograms.</summary>
    public float Mass { get; set; } = 1;

    /// <summary>Where the object stands. What is set holds at once, before the next physics step.</summary>
    public Vector3 Position
    {
        get => Transform.Position;
        set => Transform.Position = value;
    }

    /// <summary>Metres per second.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>Turn about each axis of the world, in degrees per second.</summary>
    public Vector3 Spin { get; set; }

    /// <summary>True if physics leaves it where it is put. Bodies still bounce off it.</summary>
    public bool IsKinematic { get; set; }

    /// <summary>Changes the velocity at once by an impulse in kilogram metres per second.</summary>
    public void Push(Vector3 impulse) => throw new NotImplementedException();

    /// <summary>Changes the spin at once by an impulse of torque.</summary>
    public void Twist(Vector3 impulse) => throw new NotImplementedException();
}
