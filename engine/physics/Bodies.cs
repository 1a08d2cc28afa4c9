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
    /// <summary>Solver steps per fixed step. Several keep joints stiff and stop small bodies from sinking in.</summary>
    const int Substeps = 4;

    /// <summary>A body that moves less than this in a substep is not swept; contacts alone stop it.</summary>
    const float MinSweepDistance = 0.03f;

    readonly PhysicsSpace _space;
    readonly Jitter2.World _solver = new();

    /// <summary>Sorted so that parents come before their descendants.</summary>
    readonly List<RigidBody> _bodies = [];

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
        BodyShape.Release(body.SolverBody!);
        _solver.Remove(body.SolverBody!);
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
        for (var part = 0; part < Substeps && _bodies.Exists(static body => body.IsMoving); part++)
        {
            foreach (var body in _bodies)
                if (body.IsMoving)
                    MeetLevel(body);
            _solver.Step(seconds / Substeps, multiThread: false);
            foreach (var body in _bodies)
                if (body.IsMoving)
                    HoldBack(body, seconds / Substeps);
        }
        foreach (var body in _bodies)
            body.AfterStep();
    }

    /// <summary>Two bodies collide if the layers of their colliders do.</summary>
    public bool Filter(IDynamicTreeProxy one, IDynamicTreeProxy other) =>
        one is BodyShape { Collider: { } a }
        && other is BodyShape { Collider: { } b }
        && (_space.SolidTo(a.Object.Layer) & Layers.Of(b.Object.Layer)) != 0;

    void MeetLevel(RigidBody body)
    {
        var solverBody = body.SolverBody!;
        foreach (var shape in solverBody.Shapes)
        {
            var box = shape.WorldBoundingBox;
            var around = new Bounds(box.Min.ForGame(), box.Max.ForGame());
            for (var left = _space.SolidTo(((BodyShape)shape).Collider!.Object.Layer); left != 0; left &= left - 1)
            {
                if (_space.Layer(BitOperations.TrailingZeroCount(left)) is not { } layer)
                    continue;
                var walk = layer.Tree.Within(around);
                while (walk.MoveNext())
                    if (layer[walk.Current] is { IsTrigger: false, Body: null } collider)
                        AddContacts(shape, solverBody, collider, around);
            }
        }
    }

    void AddContacts(RigidBodyShape shape, Jitter2.Dynamics.RigidBody solverBody, Collider collider, in Bounds around)
    {
        _obstacles.Clear();
        collider.Collect(around, _obstacles);
        // The solver sees the level as one static body; each contact copies the friction set at this moment.
        _solver.NullBody.Friction = collider.Friction;
        _solver.NullBody.Restitution = collider.Bounce;
        shape.GetCenter(out var middle);
        var center = solverBody.Position.ForGame() + Vector3.Transform(middle.ForGame(), solverBody.Orientation.ForGame());
        foreach (ref readonly var obstacle in CollectionsMarshal.AsSpan(_obstacles))
        {
            if (
                obstacle.IsBehind(center, center)
                || !NarrowPhase.MprEpa(
                    shape,
                    obstacle,
                    solverBody.Orientation,
                    JQuaternion.Identity,
                    solverBody.Position,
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
                solverBody.Orientation,
                JQuaternion.Identity,
                solverBody.Position,
                JVector.Zero,
                onBody,
                onLevel,
                normal
            );
            _solver.RegisterContact(
                shape.ShapeId,
                (ulong)collider.Number << 32 | (uint)obstacle.Index,
                solverBody,
                _solver.NullBody,
                normal,
                ref manifold
            );
        }
    }

    /// <summary>Prevents tunnelling: a body whose centre entered a wall is moved back to the entry point and bounces.</summary>
    void HoldBack(RigidBody body, float seconds)
    {
        var solverBody = body.SolverBody!;
        var way = solverBody.Velocity.ForGame() * seconds;
        var length = way.Length();
        if (length < MinSweepDistance || solverBody.Shapes.Count == 0)
            return;
        var to = solverBody.Position.ForGame();
        var layers = _space.SolidTo(((BodyShape)solverBody.Shapes[0]).Collider!.Object.Layer);
        var count = _space.CastRay(to - way, way, length, layers, _hits, Triggers.Skip);
        var nearest = length;
        foreach (var hit in _hits.AsSpan(0, count))
            if (hit.Distance < nearest && hit.Collider.Body is null)
                nearest = hit.Distance;
        // The buffer outlives the level.
        _hits.AsSpan(0, count).Clear();
        if (nearest < length)
            solverBody.Position = (to - way / length * (length - nearest + 0.001f)).ForSolver();
    }

    public void Dispose() => _solver.Dispose();
}
