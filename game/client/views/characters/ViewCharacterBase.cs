using static Client.Views.ViewCharacterAnimatorParams;

namespace Client.Views;

/// <summary>
/// A character as others see it. It turns what its controller tells it into animation, body rotation, hand and head IK, and a ragdoll.
/// It sits on the object of its animator.
/// </summary>
public abstract class ViewCharacterBase : Component, IPoseListener
{
    /// <summary>The material that takes the colour of the character's side.</summary>
    const string TeamMaterial = "team";

    /// <summary>The markings glow, so that the side can be told in the shade and against brick.</summary>
    const float TeamGlow = 0.45f;

    const float Epsilon = 0.00001f;

    Transform? _leftHandIKTarget;
    IReadOnlyList<Material>? _modelMaterials;
    IReadOnlyList<Material>? _skinMaterials;
    Color? _teamColor;

    /// <summary>Weapons look up their mounting offsets by it.</summary>
    public string ViewID { get; set; } = "";

    public Transform PivotWeapon { get; set; } = null!;

    /// <summary>Carries the weapon's magazine during a reload.</summary>
    public Transform? PivotMagazine { get; set; }

    public Transform PivotLeftHand { get; set; } = null!;

    public Transform PivotHpBar { get; set; } = null!;

    public Transform PivotHpChange { get; set; } = null!;

    public Transform PivotHead { get; set; } = null!;

    public Animator Animator { get; set; } = null!;

    public SkinnedMeshRenderer SkinnedMesh { get; set; } = null!;

    public RagdollController RagdollController { get; set; } = null!;

    public ViewCharacterModel ViewModel { get; } = new();

    public ViewCharacterSettings ViewSettings { get; set; } = new();

    /// <summary>The right hand's rotation at a level aim, in degrees.</summary>
    public Vector3 RightHandRotationOffset { get; set; }

    public Transform TargetRightHandRotationInner { get; set; } = null!;

    /// <summary>The left hand's goal. It glides to the grip of each new weapon.</summary>
    public Transform TargetLeftHandRotationInner { get; set; } = null!;

    public float LerpValueIKLeftHand { get; set; } = 70;

    /// <summary>True if the right hand, and with it the weapon, pitches with the aim.</summary>
    public bool EnabledRightHandIK { get; set; }

    public float LeftHandIKPositionWeight { get; set; }

    public float LeftHandIKRotationWeight { get; set; }

    bool HasLookDirection => ViewModel.LookDirection.LengthSquared() >= 1e-10f;

    /// <summary>The full speed of the character in metres a second.</summary>
    public void SetSpeed(float speed)
    {
        ViewModel.Speed = speed;
        UpdateAnimatorMove();
    }

    /// <summary>The direction of motion along the world's X and Z.</summary>
    public void SetMoveDirection(Vector2 direction)
    {
        var forward = Vectors.Normalize(new Vector2(ViewModel.LookDirection.X, ViewModel.LookDirection.Z));
        if (forward != Vector2.Zero)
            direction = new(direction.X * forward.Y - direction.Y * forward.X, Vector2.Dot(direction, forward));
        direction = ProcessMoveDirection(direction);
        ViewModel.MoveDirection = direction.LengthSquared() > 1 ? Vector2.Normalize(direction) : direction;
        UpdateAnimatorMove();
    }

    public void SetLookDirection(Vector3 direction) => ViewModel.LookDirection = Vectors.Normalize(direction);

    public void ChangeJumping(bool isJumping) => Animator.SetBool(JUMP_PROPERTY_NAME, isJumping);

    public void SetIsMoving(bool isMoving)
    {
        if (ViewModel.IsMoving && !isMoving)
            Animator.Speed = 1;
        ViewModel.IsMoving = isMoving;
    }

    public void Shooting(WeaponShootingType type)
    {
        if (ViewModel.IsDead)
            return;
        var value = ViewSettings.GetShootingTypeSettings(type).ShootingTypeForAnimator;
        if (Animator.GetInt(SHOOTING_TYPE_PROPERTY_NAME) == value)
            Animator.SetTrigger(REPEAT_SHOOTING_TRIGGER_PROPERTY_NAME);
        else
            Animator.SetInt(SHOOTING_TYPE_PROPERTY_NAME, value);
    }

    public void DropShootingTrigger() => Animator.ResetTrigger(REPEAT_SHOOTING_TRIGGER_PROPERTY_NAME);

    public void ThrowGrenade()
    {
        if (!ViewModel.IsDead)
            Animator.SetTrigger(THROW_GRENADE_PROPERTY_NAME);
    }

    public void Kill()
    {
        if (ViewModel.IsDead)
            return;
        // A dead character ignores the command to stop firing, so it would come back to life still firing.
        Shooting(WeaponShootingType.Nothing);
        ViewModel.IsDead = true;
        Animator.SetBool(IS_DEAD_PROPERTY_NAME, true);
        Animator.SetLayerWeight(UPPER_BODY_LAYER_NAME, 0);
        RagdollController.ChangeActiveRagdoll(true);
    }

    public void Recovery()
    {
        if (!ViewModel.IsDead)
            return;
        ViewModel.IsDead = false;
        RagdollController.ChangeActiveRagdoll(false);
        Animator.SetBool(IS_DEAD_PROPERTY_NAME, false);
        Animator.SetLayerWeight(UPPER_BODY_LAYER_NAME, 1);
    }

    public void RagdollShoot(Vector3 direction, float force, CharacterHitType hitType)
    {
        if (ViewModel.IsDead)
            RagdollController.RagdollShoot(direction, force, hitType);
    }

    /// <summary>A skin without materials is drawn with those of the model.</summary>
    public void SetSkin(DefinitionSkin skin)
    {
        SkinnedMesh.Mesh =
            skin.Mesh?.Value ?? throw new InvalidOperationException($"The skin {skin.DefinitionId} has no mesh \"{skin.Mesh}\".");
        SetSkinMaterial([.. skin.Materials.Select(link => link.Value).OfType<Material>()]);
    }

    /// <summary>An empty list stands for the materials of the model.</summary>
    public void SetSkinMaterial(IReadOnlyList<Material> materials)
    {
        _skinMaterials = materials.Count > 0 ? materials : null;
        ApplyMaterials();
    }

    /// <summary>Colours the markings of this skin and of all later ones.</summary>
    public void SetTeamColor(Color color)
    {
        if (_teamColor == color)
            return;
        _teamColor = color;
        ApplyMaterials();
    }

    public void SetIKTargetLeftHand(Transform? target) => _leftHandIKTarget = target;

    void IPoseListener.SetGoals(Animator animator)
    {
        // IK goals stay set until they are replaced, so a dead character's get the weight 0.
        var isAlive = !ViewModel.IsDead;
        var holds = isAlive && _leftHandIKTarget.Exists();
        animator.SetLookAt(Transform.Position + ViewModel.LookDirection * 10, isAlive && HasLookDirection ? 1 : 0, 0.3f, 1);
        animator.SetGoal(
            IkGoal.LeftHand,
            TargetLeftHandRotationInner,
            holds ? LeftHandIKPositionWeight : 0,
            holds ? LeftHandIKRotationWeight : 0
        );
        animator.SetGoalRotation(IkGoal.RightHand, TargetRightHandRotationInner.Rotation, isAlive && EnabledRightHandIK ? 1 : 0);
    }

    /// <summary>Filters the move direction, which is in the body's frame.</summary>
    protected virtual Vector2 ProcessMoveDirection(Vector2 direction) => direction;

    protected override void Frame()
    {
        TurnBody();
        if (!_leftHandIKTarget.Exists())
            return;
        var part = Math.Min(LerpValueIKLeftHand * World.FrameTime, 1);
        var inner = TargetLeftHandRotationInner;
        inner.Set(
            Vector3.Lerp(inner.Position, _leftHandIKTarget.Position, part),
            Rotations.Lerp(inner.Rotation, _leftHandIKTarget.Rotation, part)
        );
    }

    void TurnBody()
    {
        if (ViewModel.IsDead || !HasLookDirection)
            return;
        var look = ViewModel.LookDirection;
        Transform.Rotation = Rotations.TurnTowards(
            Transform.Rotation,
            Rotations.Look(look with { Y = 0 }),
            ViewSettings.RotationSpeed * World.FrameTime
        );
        var pitch = float.RadiansToDegrees(MathF.Asin(Math.Clamp(look.Y, -1, 1)));
        TargetRightHandRotationInner.LocalEuler = RightHandRotationOffset - new Vector3(pitch, 0, 0);
    }

    void UpdateAnimatorMove()
    {
        if (ViewModel.IsDead)
            return;
        var isMoving = ViewModel.Speed > Epsilon && ViewModel.MoveDirection.LengthSquared() > Epsilon;
        Animator.SetBool(IS_MOVING_PROPERTY_NAME, isMoving);
        if (isMoving)
        {
            var speed = ViewModel.MoveDirection.Length() * ViewModel.Speed;
            // The walk clips lie on a circle of radius 0.5 in the blend, the run clips on one of radius 1.
            var radius =
                speed <= ViewSettings.WalkingSpeed
                    ? speed / ViewSettings.WalkingSpeed / 2
                    : float.Lerp(0.5f, 1, Math.Min(speed / ViewSettings.RunningSpeed, 1));
            if (speed > ViewSettings.RunningSpeed)
                Animator.Speed = speed / ViewSettings.RunningSpeed;
            var blend = Vectors.Normalize(ViewModel.MoveDirection) * radius;
            Animator.SetFloat(MOVE_X_DIRECTION_PROPERTY_NAME, blend.X);
            Animator.SetFloat(MOVE_Y_DIRECTION_PROPERTY_NAME, blend.Y);
        }
        SetIsMoving(isMoving);
    }

    void ApplyMaterials()
    {
        _modelMaterials ??= SkinnedMesh.Materials;
        SkinnedMesh.Materials = _skinMaterials ?? _modelMaterials;
        if (_teamColor is { } color)
            SkinnedMesh.Paint(TeamMaterial, color, TeamGlow);
    }

    public class ViewCharacterModel
    {
        public float Speed { get; set; }

        /// <summary>In the body's frame: X to the right, Y forward.</summary>
        public Vector2 MoveDirection { get; set; }

        public Vector3 LookDirection { get; set; } = Vector3.UnitZ;

        public bool IsMoving { get; set; }

        public bool IsDead { get; set; }
    }
}
