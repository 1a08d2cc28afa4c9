using System.Numerics;

namespace Engine;

/// <summary>A box along the axes of its object.</summary>
public sealed class BoxCollider : SolidCollider
{
    /// <summary>The box's centre, in the object's space.</summary>
    public Vector3 Center
    {
        get;
        set => Changed(field = value);
    }

    /// <summary>Its full width, height and depth, before the object's scale.</summary>
    public Vector3 Size
    {
        get;
        set => Changed(field = value);
    } = Vector3.One;

    private protected override Obstacle Shape() =>
        Obstacle.Box(Transform.ToWorld(Center), Transform.Rotation, Vector3.Abs(Size * Transform.Scale) / 2);
}
