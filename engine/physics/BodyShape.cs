using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A collider as the part of a body: the hull around its pieces, as seen from the body's centre of mass.</summary>
sealed class BodyShape(Collider collider, Obstacle[] pieces) : RigidBodyShape
{
    /// <summary>
    /// Null once the shape has left its body. The solver forgets a removed shape only some steps later, and makes no steps while nothing
    /// moves; the collider would keep a finished level in memory until then.
    /// </summary>
    public Collider? Collider { get; private set; } = collider;

    /// <summary>Lets go of a body's colliders, just before its shapes are removed.</summary>
    public static void Release(Jitter2.Dynamics.RigidBody solverBody)
    {
        foreach (var shape in solverBody.Shapes)
            ((BodyShape)shape).Collider = null;
    }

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

    /// <summary>Exact for a sphere or capsule. The solver's own estimate takes about a millisecond, and a ragdoll has many.</summary>
    public override void CalculateMassInertia(out JSymmetricMatrix inertia, out JVector center, out float mass)
    {
        if (pieces is not [{ IsRound: true, Segment: var segment }])
        {
            base.CalculateMassInertia(out inertia, out center, out mass);
            return;
        }
        var radius = segment.Radius;
        var length = Vector3.Distance(segment.P, segment.Q);
        var axis = Vectors.Normalize(segment.Q - segment.P);
        var middle = (segment.P + segment.Q) / 2;
        var cylinder = MathF.PI * radius * radius * length;
        var caps = MathF.PI * radius * radius * radius * 4 / 3;
        var whole = cylinder + caps;
        var along = (cylinder / 2 + caps * 0.4f) * radius * radius;
        var across =
            cylinder * (length * length / 12 + radius * radius / 4)
            + caps * (radius * radius * 0.4f + length * length / 4 + length * radius * 3 / 8);
        inertia = new JSymmetricMatrix
        {
            M11 = At(0, 0),
            M12 = At(0, 1),
            M13 = At(0, 2),
            M22 = At(1, 1),
            M23 = At(1, 2),
            M33 = At(2, 2),
        };
        center = middle.ForSolver();
        mass = whole;

        // About the origin, by the parallel axis theorem.
        float At(int row, int column) =>
            (row == column ? across + whole * middle.LengthSquared() : 0)
            + (along - across) * axis[row] * axis[column]
            - whole * middle[row] * middle[column];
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
