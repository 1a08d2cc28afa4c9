using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A rigid body made of the colliders on and below its object, down to the next body. Beyond 10 km from the origin it sleeps, so parked
/// bodies cost nothing.
/// </summary>
public sealed class RigidBody : Component
{
    const float Farthest = 10_000;

    readonly List<Collider> _colliders = [];
    Bodies? _bodies;
    Vector3 _velocity;

    /// <summary>The centre of mass, in the object's space.</summary>
    Vector3 _center;

    bool _isListening;
    bool _wasPut;
    bool _hasNewShape;

    /// <summary>The body's mass in kilograms.</summary>
    public float Mass
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            field = value;
            Reshape();
        }
    } = 1;

    /// <summary>Where the object stands. What is set holds at once, before the next physics step.</summary>
    public Vector3 Position
    {
        get => Transform.Position;
        set => Transform.Position = value;
    }

    /// <summary>Metres per second.</summary>
    public Vector3 Velocity
    {
        get => SolverBody?.Velocity.ForGame() ?? _velocity;
        set
        {
            _velocity = value;
            if (SolverBody is null)
                return;
            SolverBody.Velocity = value.ForSolver();
            SolverBody.SetActivationState(true);
        }
    }

    /// <summary>True if physics leaves it where it is put. Other bodies still bounce off it.</summary>
    public bool IsKinematic { get; set; }

    /// <summary>The most spin that one <see cref="Twist"/> adds, in radians per second.</summary>
    public float MaxTwist { get; set; } = float.PositiveInfinity;

    /// <summary>The share of its spin that it loses in each step of the solver. Read when the body is enabled.</summary>
    public float SpinDamping { get; set; } = 0.02f;

    /// <summary>Changes the velocity at once by an impulse, in kilogram metres per second.</summary>
    public void Push(Vector3 impulse)
    {
        if (!IsKinematic)
            Velocity += impulse / Mass;
    }

    /// <summary>Changes the spin at once by an impulse about an axis of the world. Does nothing to a body that does not run.</summary>
    public void Twist(Vector3 impulse)
    {
        if (IsKinematic || SolverBody is null)
            return;
        if (_hasNewShape)
            Shape();
        var own = Vector3.Transform(impulse, Quaternion.Conjugate(Transform.Rotation));
        var spin = JVector.Transform(own.ForSolver(), SolverBody.InverseInertia).ForGame();
        spin = Vectors.MoveTowards(Vector3.Zero, spin, MaxTwist);
        SolverBody.AngularVelocity += Vector3.Transform(spin, Transform.Rotation).ForSolver();
        SolverBody.SetActivationState(true);
    }

    /// <summary>The solver's counterpart of this body, while it is enabled.</summary>
    internal Jitter2.Dynamics.RigidBody? SolverBody { get; private set; }

    /// <summary>The body's depth in the scene hierarchy.</summary>
    internal int Depth { get; private set; }

    internal bool IsMoving => SolverBody is { IsActive: true, MotionType: MotionType.Dynamic };

    /// <summary>Tells the body that its colliders have changed.</summary>
    internal void Reshape() => _hasNewShape = true;

    /// <inheritdoc/>
    protected internal override void Enabled()
    {
        if (!_isListening)
            Transform.PlacementChanged += () => _wasPut = true;
        _isListening = true;
        Depth = 0;
        for (var above = Transform.Parent; above is not null; above = above.Parent)
            Depth++;
        _bodies = Object.Scene.Physics.Bodies;
        SolverBody = _bodies.Add(this);
        SolverBody.Damping = (0, SpinDamping);
        SolverBody.Velocity = _velocity.ForSolver();
        _wasPut = _hasNewShape = true;
    }

    /// <inheritdoc/>
    protected internal override void Disabled()
    {
        _velocity = Velocity;
        _bodies!.Remove(this);
        SolverBody = null;
    }

    internal override void SceneChanged()
    {
        if (!IsRunning)
            return;
        Disabled();
        Enabled();
    }

    /// <summary>Tells the solver what the game did to the body since the last step.</summary>
    internal void BeforeStep()
    {
        var solverBody = SolverBody!;
        if (_hasNewShape)
            Shape();
        var motion = IsKinematic || Transform.Position.LengthSquared() > Farthest * Farthest ? MotionType.Kinematic : MotionType.Dynamic;
        if (solverBody.MotionType != motion)
            solverBody.MotionType = motion;
        if (motion == MotionType.Kinematic)
            solverBody.Velocity = solverBody.AngularVelocity = JVector.Zero;
        if (!_wasPut)
            return;
        MoveSolverBody(Transform.Position, Transform.Rotation);
        solverBody.SetActivationState(motion == MotionType.Dynamic);
        _wasPut = false;
    }

    /// <summary>Moves the object to where the solver has the body, also if a parent's body has just dragged the object along.</summary>
    internal void AfterStep()
    {
        if (SolverBody!.MotionType != MotionType.Dynamic || !SolverBody.IsActive && !_wasPut)
            return;
        var rotation = SolverBody.Orientation.ForGame();
        Transform.Set(SolverBody.Position.ForGame() - Vector3.Transform(_center, rotation), rotation);
        // Reading the position re-arms the transform's change notification.
        _ = Transform.Position;
        _wasPut = false;
    }

    /// <summary>Moves the body in the solver as if its object stood there.</summary>
    internal void MoveSolverBody(Vector3 position, Quaternion rotation)
    {
        SolverBody!.Orientation = rotation.ForSolver();
        SolverBody.Position = (position + Vector3.Transform(_center, rotation)).ForSolver();
    }

    void Shape()
    {
        _hasNewShape = false;
        var solverBody = SolverBody!;
        BodyShape.Release(solverBody);
        solverBody.ClearShapes();
        _colliders.Clear();
        Collect(Object);
        var position = Transform.Position;
        var rotation = Transform.Rotation;
        _center = Vector3.Zero;
        var mass = 0f;
        foreach (var shape in Shapes(position, rotation))
        {
            shape.CalculateMassInertia(out _, out var center, out var share);
            _center += center.ForGame() * share;
            mass += share;
        }
        _center = mass > 0 ? _center / mass : Vector3.Zero;
        var shapes = Shapes(position + Vector3.Transform(_center, rotation), rotation);
        solverBody.AddShapes(shapes);
        solverBody.SetMassInertia(Mass);
        if (shapes.Count > 0)
        {
            solverBody.Friction = _colliders[0].Friction;
            solverBody.Restitution = _colliders[0].Bounce;
        }
        _wasPut = true;
    }

    void Collect(SceneObject from)
    {
        foreach (var component in from.Components)
            if (component is Collider { IsTrigger: false, IsRunning: true } collider)
                _colliders.Add(collider);
        foreach (var child in from.Transform.Children)
            if (child.Object.Get<RigidBody>() is null)
                Collect(child.Object);
    }

    List<BodyShape> Shapes(Vector3 position, Quaternion rotation)
    {
        var shapes = new List<BodyShape>();
        foreach (var collider in _colliders)
        {
            var pieces = collider.Hull();
            for (var i = 0; i < pieces.Length; i++)
                pieces[i] = pieces[i].SeenFrom(position, rotation);
            if (pieces.Length > 0)
                shapes.Add(new BodyShape(collider, pieces));
        }
        return shapes;
    }
}
