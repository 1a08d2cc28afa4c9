using System.Numerics;
using Jitter2.Dynamics.Constraints;

namespace Engine;

/// <summary>A ball joint between its object's rigid body and another one. Their initial relative pose is the rest pose.</summary>
public sealed class Joint : Component
{
    Bodies? _bodies;
    readonly Constraint?[] _parts = new Constraint?[3];
    bool _hasRest;

    /// <summary>This body's rest rotation, relative to the connected body.</summary>
    Quaternion _rest;

    /// <summary>The anchor in the connected body's space.</summary>
    Vector3 _anchor;

    /// <summary>The body that this one hangs on. Without one the joint does nothing.</summary>
    public RigidBody? Connected { get; set; }

    /// <summary>The point that both share, in this object's space.</summary>
    public Vector3 Anchor { get; set; }

    /// <summary>The bone's own direction, in this object's space.</summary>
    public Vector3 Direction { get; set; } = Vector3.UnitY;

    /// <summary>How far the bone may swing away from its rest, in degrees.</summary>
    public float Swing { get; set; } = 45;

    /// <summary>How far the bone may turn about its own direction, either way, in degrees.</summary>
    public float Turn { get; set; } = 20;

    /// <summary>Lets the bone turn about one axis only, as a knee does. Direction, swing and turn are ignored then.</summary>
    public HingeLimits? Hinge { get; set; }

    /// <inheritdoc/>
    protected internal override void Woken() => FindRest();

    void FindRest()
    {
        if (_hasRest || !Connected.Exists())
            return;
        _hasRest = true;
        _rest = Quaternion.Conjugate(Connected.Transform.Rotation) * Transform.Rotation;
        _anchor = Connected.Transform.ToLocal(Transform.ToWorld(Anchor));
    }

    /// <inheritdoc/>
    protected internal override void Enabled()
    {
        _bodies = Object.Scene.Physics.Bodies;
        _bodies.Add(this);
    }

    /// <summary>Ties the two bodies in the solver, unless they are tied already.</summary>
    internal void BeforeStep(Jitter2.World solver)
    {
        if (
            _parts[0] is { IsValid: true }
            || !Connected.Exists()
            || Connected.SolverBody is not { } other
            || Object.Get<RigidBody>() is not { SolverBody: { } own } body
        )
            return;
        FindRest();
        // The solver takes the current pose as the rest pose, so the body is briefly placed there.
        var anchor = Connected.Transform.ToWorld(_anchor);
        var rotation = Connected.Transform.Rotation * _rest;
        body.MoveSolverBody(anchor - Vector3.Transform(Anchor * Transform.Scale, rotation), rotation);
        var axis = Vector3.Transform(Vectors.Normalize(Hinge?.Axis ?? Direction), rotation).ForSolver();
        var ball = solver.CreateConstraint<BallSocket>(other, own);
        ball.Initialize(anchor.ForSolver());
        _parts[0] = ball;
        if (Hinge is { } limits)
        {
            var hinge = solver.CreateConstraint<HingeAngle>(other, own);
            hinge.Initialize(axis, AngularLimit.FromDegree(limits.Min, limits.Max));
            _parts[1] = hinge;
        }
        else
        {
            var swing = solver.CreateConstraint<ConeLimit>(other, own);
            swing.Initialize(axis, AngularLimit.FromDegree(0, Swing));
            var turn = solver.CreateConstraint<TwistAngle>(other, own);
            turn.Initialize(axis, axis, AngularLimit.FromDegree(-Turn, Turn));
            _parts[1] = swing;
            _parts[2] = turn;
        }
        body.MoveSolverBody(Transform.Position, Transform.Rotation);
    }

    /// <inheritdoc/>
    protected internal override void Disabled()
    {
        _bodies!.Remove(this);
        foreach (var part in _parts)
            if (part is { IsValid: true })
                part.Body1.World.Remove(part);
        Array.Clear(_parts);
    }

    internal override void SceneChanged()
    {
        if (!IsRunning)
            return;
        Disabled();
        Enabled();
    }
}

/// <summary>The axis of a hinge in its object's space, and the range of degrees that the object may turn about it from its rest.</summary>
public readonly record struct HingeLimits(Vector3 Axis, float Min, float Max);
