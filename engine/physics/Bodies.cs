using System.Numerics;
using System.Runtime.InteropServices;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// The rigid bodies of a physics space. The solver holds only bodies and joints; level contacts are added each step from the same colliders
/// that queries use.
/// </summary>
sealed class Bodies : IBroadPhaseFilter, IDisposable
{
    const int Parts = 4; // of a step: joints stay stiff and small things don't sink in
    const float MinLeap = 0.03f; // in a part of a step; who goes slower is stopped by contacts alone

    readonly PhysicsSpace _space;
    readonly Jitter2.World _solver = new();
    readonly List<RigidBody> _bodies = []; // parents before what hangs below them
    readonly List<Joint> _joints = [];
    readonly List<Obstacle> _obstacles = [];
    readonly RayHit[] _hits = new RayHit[16];

    public Bodies(PhysicsSpace space)
    {
        _space = space;
        _solver.BroadPhaseFilter = this;
    }

    public Jitter2.Dynamics.RigidBody Add(RigidBody body)
    {
        var place = _bodies.Count;
        while (place > 0 && _bodies[place - 1].Depth > body.Depth)
            place--;
        _bodies.Insert(place, body);
        return _solver.CreateRigidBody();
    }

    public void Remove(RigidBody body)
    {
        _bodies.Remove(body);
        _solver.Remove(body.Twin!);
    }

    public void Add(Joint joint) => _joints.Add(joint);

    public void Remove(Joint joint) => _joints.Remove(joint);

    public void Step(float seconds)
    {
        _solver.Gravity = _space.Gravity.ForSolver();
        foreach (var body in _bodies)
            body.BeforeStep();
        foreach (var joint in _joints)
            joint.BeforeStep(_solver);
        // A solver step is costly even when nothing moves.
        for (var part = 0; part < Parts && _bodies.Exists(static body => body.IsMoving); part++)
        {
            foreach (var body in _bodies)
                if (body.IsMoving)
                    MeetLevel(body);
            _solver.Step(seconds / Parts, multiThread: false);
            foreach (var body in _bodies)
                if (body.IsMoving)
                    HoldBack(body, seconds / Parts);
        }
        foreach (var body in _bodies)
            body.AfterStep();
    }

    /// <summary>Two bodies meet where the layers of their colliders do.</summary>
    public bool Filter(IDynamicTreeProxy one, IDynamicTreeProxy other) =>
        one is BodyShape a && other is BodyShape b && (_space.SolidTo(a.Collider.Object.Layer) & Layers.Of(b.Collider.Object.Layer)) != 0;

    void MeetLevel(RigidBody body)
    {
        var twin = body.Twin!;
        foreach (var shape in twin.Shapes)
        {
            var box = shape.WorldBoundingBox;
            var around = new Bounds(box.Min.ForGame(), box.Max.ForGame());
            for (var left = _space.SolidTo(((BodyShape)shape).Collider.Object.Layer); left != 0; left &= left - 1)
            {
                if (_space.Layer(BitOperations.TrailingZeroCount(left)) is not { } layer)
                    continue;
                var walk = layer.Tree.Within(around);
                while (walk.MoveNext())
                    if (layer[walk.Current] is { IsTrigger: false, Body: null } collider)
                        Meet(shape, twin, collider, around);
            }
        }
    }

    void Meet(RigidBodyShape shape, Jitter2.Dynamics.RigidBody twin, Collider collider, in Bounds around)
    {
        _obstacles.Clear();
        collider.Collect(around, _obstacles);
        // The solver sees the level as one static body; each contact copies the friction set at this moment.
        _solver.NullBody.Friction = collider.Friction;
        _solver.NullBody.Restitution = collider.Bounce;
        shape.GetCenter(out var middle);
        var center = twin.Position.ForGame() + Vector3.Transform(middle.ForGame(), twin.Orientation.ForGame());
        foreach (ref readonly var obstacle in CollectionsMarshal.AsSpan(_obstacles))
        {
            if (
                obstacle.IsBehind(center, center)
                || !NarrowPhase.MprEpa(
                    shape,
                    obstacle,
                    twin.Orientation,
                    JQuaternion.Identity,
                    twin.Position,
                    JVector.Zero,
                    out var onBody,
                    out var onLevel,
                    out var normal,
                    out _
                )
            )
                continue;
            var manifold = new CollisionManifold();
            manifold.BuildManifold(
                shape,
                obstacle,
                twin.Orientation,
                JQuaternion.Identity,
                twin.Position,
                JVector.Zero,
                onBody,
                onLevel,
                normal
            );
            _solver.RegisterContact(
                shape.ShapeId,
                (ulong)collider.Number << 32 | (uint)obstacle.Index,
                twin,
                _solver.NullBody,
                normal,
                ref manifold
            );
        }
    }

    /// <summary>Prevents tunnelling: a body whose centre entered a wall is moved back to the entry point and bounces.</summary>
    void HoldBack(RigidBody body, float seconds)
    {
        var twin = body.Twin!;
        var way = twin.Velocity.ForGame() * seconds;
        var length = way.Length();
        if (length < MinLeap || twin.Shapes.Count == 0)
            return;
        var to = twin.Position.ForGame();
        var layers = _space.SolidTo(((BodyShape)twin.Shapes[0]).Collider.Object.Layer);
        var count = _space.CastRay(to - way, way, length, layers, _hits, Triggers.Skip);
        var nearest = length;
        foreach (var hit in _hits.AsSpan(0, count))
            if (hit.Distance < nearest && hit.Collider.Body is null)
                nearest = hit.Distance;
        if (nearest < length)
            twin.Position = (to - way / length * (length - nearest + 0.001f)).ForSolver();
    }

    public void Dispose() => _solver.Dispose();
}
