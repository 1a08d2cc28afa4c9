using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A collider as the part of a body: the hull around its pieces, as seen from the body's centre of mass.</summary>
sealed class BodyShape(Collider collider, Obstacle[] pieces) : RigidBodyShape
{
    public Collider Collider => collider;

    public override void SupportMap(in JVector direction, out JVector result)
    {
        pieces[0].SupportMap(direction, out result);
        for (var i = 1; i < pieces.Length; i++)
        {
            pieces[i].SupportMap(direction, out var other);
            if (JVector.Dot(other, direction) > JVector.Dot(result, direction))
                result = other;
        }
    }

    public override void GetCenter(out JVector point)
    {
        point = JVector.Zero;
        foreach (ref readonly var piece in pieces.AsSpan())
        {
            piece.GetCenter(out var center);
            point += center * (1f / pieces.Length);
        }
    }
}
