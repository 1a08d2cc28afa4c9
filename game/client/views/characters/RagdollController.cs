namespace Client.Views;

/// <summary>The follow rate of one animated bone, a second.</summary>
public record RagdollInterpolationPart(Transform Target, float InterpolationSpeed);

/// <summary>A body that a killing hit pushes, with the impulses of the weakest and the strongest weapon.</summary>
public record HitTypeSettings(CharacterHitType HitType, RigidBody Rigidbody, float MinForce, float MaxForce);

/// <summary>
/// Hands a dead body over to physics. A second skeleton of rigid bodies falls, and the visible bones of the same names follow it. After
/// some seconds the body stays frozen where it lies.
/// </summary>
public class RagdollController : Component
{
    readonly List<RigidBody> _rigidbodies = [];
    readonly List<Collider> _colliders = [];

    // Moving a bone also moves its children, so parents come first in each list.
    readonly List<BonePair> _inPhysicalOrder = [];
    readonly List<BonePair> _inAnimatedOrder = [];
    bool _inited;
    float _lifeTimer;

    public Animator Animator { get; set; } = null!;

    public Transform RigidbodiesRagdollRoot { get; set; } = null!;

    public Transform SkinnedMeshRoot { get; set; } = null!;

    public float InterpolationSpeed { get; set; } = 15;

    public List<RagdollInterpolationPart> InterpolationParts { get; } = [];

    public List<HitTypeSettings> HitTypeSettings { get; } = [];

    public float LifeTime { get; set; } = 10;

    /// <summary>True while physics moves the body.</summary>
    public bool IsSimulated { get; private set; }

    public void DisableRagdoll() => ChangeActiveRagdoll(false);

    public void ChangeActiveRagdoll(bool isActive)
    {
        TryInit();
        Animator.IsEnabled = !isActive;
        ChangeActivePhysics(isActive);
        Animator.Advance(0.1f);
        if (isActive)
            _lifeTimer = LifeTime;
    }

    /// <summary>Pushes all listed bodies once, and the one that was hit once more. The force runs from 0 to 1.</summary>
    public void RagdollShoot(Vector3 direction, float force, CharacterHitType hitType)
    {
        foreach (var settings in HitTypeSettings)
            Push(settings);
        if (HitTypeSettings.Find(settings => settings.HitType == hitType) is { } hit)
            Push(hit);

        void Push(HitTypeSettings settings)
        {
            var impulse = Vectors.Normalize(direction) * float.Lerp(settings.MinForce, settings.MaxForce, Math.Clamp(force, 0, 1));
            settings.Rigidbody.Push(impulse);
            settings.Rigidbody.Twist(impulse);
        }
    }

    /// <summary>Runs before physics moves the bodies.</summary>
    protected override void FixedStep()
    {
        if (!IsSimulated)
            return;
        foreach (var pair in _inPhysicalOrder)
            pair.BeginStep();
    }

    protected override void Frame()
    {
        if (!IsSimulated)
            return;
        foreach (var pair in _inAnimatedOrder)
            pair.Follow(World.FixedStepProgress, World.FrameTime);
        if (_lifeTimer > 0)
            _lifeTimer -= World.FrameTime;
        else
            ChangeActivePhysics(false);
    }

    void ChangeActivePhysics(bool isActive)
    {
        IsSimulated = isActive;
        foreach (var body in _rigidbodies)
        {
            body.IsKinematic = !isActive;
            body.Velocity = Vector3.Zero;
        }
        foreach (var collider in _colliders)
            collider.IsEnabled = isActive;
        if (isActive)
        {
            RigidbodiesRagdollRoot.LocalPosition = Vector3.Zero;
            foreach (var pair in _inPhysicalOrder)
                pair.Begin();
        }
        RigidbodiesRagdollRoot.Object.Active = isActive;
    }

    void TryInit()
    {
        if (_inited)
            return;
        _inited = true;
        RigidbodiesRagdollRoot.Object.GetAllBelow(_rigidbodies, alsoInactive: true);
        RigidbodiesRagdollRoot.Object.GetAllBelow(_colliders, alsoInactive: true);
        var animatedBones = SkinnedMeshRoot.SelfAndBelow().ToList();
        foreach (var physical in RigidbodiesRagdollRoot.SelfAndBelow())
            if (animatedBones.Find(bone => bone.Object.Name == physical.Object.Name) is { } animated)
                _inPhysicalOrder.Add(
                    new(
                        animated,
                        physical,
                        InterpolationParts.FindLast(part => part.Target == animated)?.InterpolationSpeed ?? InterpolationSpeed
                    )
                );
        _inAnimatedOrder.AddRange(_inPhysicalOrder.OrderBy(pair => animatedBones.IndexOf(pair.Animated)));
    }

    sealed class BonePair(Transform animated, Transform physical, float rate)
    {
        Vector3 _position;
        Quaternion _rotation;

        public Transform Animated => animated;

        public void Begin()
        {
            physical.Set(animated.Position, animated.Rotation);
            BeginStep();
        }

        public void BeginStep() => (_position, _rotation) = (physical.Position, physical.Rotation);

        /// <summary>Spreads each step of physics over the frames until the next, or the body would stutter.</summary>
        public void Follow(float stepProgress, float seconds)
        {
            var part = Math.Min(rate * seconds, 1);
            animated.Set(
                Vector3.Lerp(animated.Position, Vector3.Lerp(_position, physical.Position, stepProgress), part),
                Rotations.Lerp(animated.Rotation, Rotations.Lerp(_rotation, physical.Rotation, stepProgress), part)
            );
        }
    }
}
