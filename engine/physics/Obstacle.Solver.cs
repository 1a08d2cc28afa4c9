/*
 * Describes a piece to the solver by its furthest point in a direction and a point within it,
 * which is all that a convex overlap test such as NarrowPhase.Overlap asks for. Both answers must
 * describe the same solid, so a triangle counts as a thin prism in each. SeenFrom moves a piece
 * into another frame, and Write turns its shape into bytes.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>The support mapping for the rigid body solver, and serialisation for the navigation cache key.</summary>
partial struct Obstacle : ISupportMappable
{
    const float TriangleDepth = 0.2f;

    /// <summary>Returns the shape in the local space of a position and rotation.</summary>
    public readonly Obstacle SeenFrom(Vector3 position, Quaternion rotation)
    {
        var back = Quaternion.Conjugate(rotation);
        // Bounds and Index are copied as they are, so Bounds still refers to the old space.
        var seen = this;
        seen._a = Vector3.Transform(_a - position, back);
        // A box keeps axes in these two fields, not points, so they are only rotated.
        seen._b = Vector3.Transform(_kind == Kind.Box ? _b : _b - position, back);
        seen._c = Vector3.Transform(_kind == Kind.Box ? _c : _c - position, back);
        seen._n = Vector3.Transform(_n, back);
        return seen;
    }

    /// <summary>Writes the shape's defining values.</summary>
    public readonly void Write(BinaryWriter writer)
    {
        writer.Write((byte)_kind);
        // Bounds and Index are left out: the one follows from these values, the other is no part
        // of the shape.
        foreach (var vector in (ReadOnlySpan<Vector3>)[_a, _b, _c, _n, _half, new Vector3(_radius)])
        {
            writer.Write(vector.X);
            writer.Write(vector.Y);
            writer.Write(vector.Z);
        }
    }

    /// <inheritdoc/>
    public readonly void SupportMap(in JVector direction, out JVector result)
    {
        var way = new Vector3(direction.X, direction.Y, direction.Z);
        Vector3 furthest;
        switch (_kind)
        {
            case Kind.Triangle:
                var a = Vector3.Dot(_a, way);
                var b = Vector3.Dot(_b, way);
                var c = Vector3.Dot(_c, way);
                furthest =
                    a >= b && a >= c ? _a
                    : b >= c ? _b
                    : _c;
                // Triangles get some thickness behind them, so that a slightly sunken body is pushed out at the front.
                if (Vector3.Dot(_n, way) < 0)
                    furthest -= _n * TriangleDepth;
                break;
            case Kind.Box:
                // The signs of the direction along the box's axes pick the corner: (3, -1, 2)
                // gives +X, -Y, +Z.
                var local = ToBox(way);
                furthest =
                    _a
                    + FromBox(
                        new Vector3(MathF.CopySign(_half.X, local.X), MathF.CopySign(_half.Y, local.Y), MathF.CopySign(_half.Z, local.Z))
                    );
                break;
            default:
                furthest = (Vector3.Dot(_b - _a, way) > 0 ? _b : _a) + Vectors.Normalize(way) * _radius;
                break;
        }
        result = new JVector(furthest.X, furthest.Y, furthest.Z);
    }

    /// <inheritdoc/>
    public readonly void GetCenter(out JVector point)
    {
        var center = _kind switch
        {
            Kind.Triangle => (_a + _b + _c) / 3 - _n * (TriangleDepth / 2),
            Kind.Box => _a,
            _ => (_a + _b) / 2,
        };
        point = new JVector(center.X, center.Y, center.Z);
    }
}
