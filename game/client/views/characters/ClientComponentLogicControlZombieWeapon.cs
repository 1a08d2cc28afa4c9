/*
 * Aims a zombie's hands and switches them between IK and the attack animation. Two instances of
 * AttackState differ in the flag they watch, the replicated weapon's IsShooting or the local
 * player's IsFire, and ChangeBehaviour picks between them. A change of the flag or of the
 * character's state goes through UpdateIKLogic, which sets or drops the hand targets.
 * Independently of the states, TurnHands rotates the root of the hand pivots every frame.
 */
using Client.Views;
using MiniFsm;

namespace Game.Components;

public readonly record struct ContextComponentControlZombieWeapon(ModelCharacter CharacterModel);

/// <summary>The yaw of a zombie's hands, in degrees, while it moves in a direction of its own frame.</summary>
public record OffsetConfig(Vector2 Direction, float Angle);

/// <summary>A zombie's hands: they reach out along its aim, and are left to the attack clip while it strikes.</summary>
public class ClientComponentLogicControlZombieWeapon : AbstractUniversalComponentWithEnvironment<ContextComponentControlZombieWeapon>
{
    const string SIMPLE_STATE = "simpleState";
    const string PREDICT_STATE = "predictState";

    [Inject]
    readonly IProcessAggregator _processAggregator = null!;

    [Inject]
    readonly ModelClientInputActions _clientInputModel = null!;

    [Inject]
    readonly ManagerNetworkModelsWeapons _managerNetworkModelsWeapons = null!;

    Fsm? _fsm;

    public IKController ControllerIK { get; set; } = null!;

    public Transform LeftHandPivot { get; set; } = null!;

    public Transform RightHandPivot { get; set; } = null!;

    public Transform RootHandPivot { get; set; } = null!;

    public ViewCharacterBase ViewCharacter { get; set; } = null!;

    /// <summary>The hand offsets. There must be at least one.</summary>
    public OffsetConfig[] OffsetConfigs { get; set; } = [new(Vector2.UnitY, 0)];

    public float LerpSpeedIKPivot { get; set; } = 15;

    /// <summary>A low and a high value of the look direction's vertical part.</summary>
    public Vector2 HandXBorderProgress { get; set; }

    /// <summary>The pitch of the hands at those two values, in degrees.</summary>
    public Vector2 HandXBorderAngle { get; set; }

    public ModelWeapon? ZombieWeaponModel { get; private set; }

    public override void Init(UniversalComponentContainer container)
    {
        base.Init(container);
        ZombieWeaponModel = _managerNetworkModelsWeapons.Models.GetSafe(Environment.CharacterModel.CurrentWeaponID.Value);
        // Clears the targets, so it has to come before the launch, after which the attack state
        // sets them.
        ControllerIK.Init();
        _fsm = _processAggregator.GetFsm();
        // Without a weapon model the state watches a fresh property that nothing changes, so it
        // sees no attack.
        _fsm.RegisterState(SIMPLE_STATE, new AttackState(this, ZombieWeaponModel?.IsShooting ?? new()));
        _fsm.RegisterState(PREDICT_STATE, new AttackState(this, _clientInputModel.IsFire));
        _fsm.Launch(SIMPLE_STATE);
        _processAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(TurnHands));
    }

    public override void Uninit()
    {
        ControllerIK.Uninit();
        _processAggregator.Uninit();
        // Makes a later ChangeBehaviour do nothing.
        _fsm = null;
        base.Uninit();
    }

    /// <summary>With prediction the attack follows the player's fire control, and does not wait for the server.</summary>
    public void ChangeBehaviour(bool prediction) => _fsm?.TryLaunchState(prediction ? PREDICT_STATE : SIMPLE_STATE);

    /// <summary>
    /// A null target sets the goal's weight to 0, so the clips move the hand. A dead zombie gets no
    /// targets, and its attack parameter keeps its last value.
    /// </summary>
    void UpdateIKLogic(bool isAttack)
    {
        var isAlive = Environment.CharacterModel.IsAlive;
        var reaches = isAlive && !isAttack;
        ControllerIK.SetTargetPosition(IkGoal.LeftHand, reaches ? LeftHandPivot : null);
        ControllerIK.SetTargetPosition(IkGoal.RightHand, reaches ? RightHandPivot : null);
        if (isAlive)
            ViewCharacter.Animator.SetBool(ViewCharacterAnimatorParams.ATTACK_PROPERTY_NAME, isAttack);
    }

    void TurnHands()
    {
        var model = ViewCharacter.ViewModel;
        var range = HandXBorderProgress.Y - HandXBorderProgress.X;
        // Equal borders give 0 instead of a division by zero. With borders -0.5 and 0.5 and angles
        // 30 and -30, a look of 0.25 gives a height of 0.75 and a pitch of -15 degrees.
        var height = range == 0 ? 0 : Math.Clamp((model.LookDirection.Y - HandXBorderProgress.X) / range, 0, 1);
        var target = Rotations.FromEuler(float.Lerp(HandXBorderAngle.X, HandXBorderAngle.Y, height), GetYaw(model.MoveDirection));
        RootHandPivot.LocalRotation = Rotations.Lerp(RootHandPivot.LocalRotation, target, LerpSpeedIKPivot * World.FrameTime);
    }

    float GetYaw(Vector2 move)
    {
        // A move no longer than 0.1, or one nearly straight ahead or back, leaves the hands
        // unturned.
        if (move.LengthSquared() <= 0.01f || Math.Abs(move.X) < 0.05f)
            return 0;
        // The nearest offset wins, and the earlier one on a tie. Given (0, 1) and (1, 0), a move
        // of (0.8, 0.6) has squared distances of 0.8 and 0.4 and takes the second angle.
        var nearest = OffsetConfigs[0];
        foreach (var config in OffsetConfigs)
            if (Vector2.DistanceSquared(config.Direction, move) < Vector2.DistanceSquared(nearest.Direction, move))
                nearest = config;
        return nearest.Angle;
    }

    sealed class AttackState(ClientComponentLogicControlZombieWeapon context, NotifierProperty<bool> isAttack)
        : FsmContextedBaseState<ClientComponentLogicControlZombieWeapon>(context)
    {
        protected override IEnumerator? CustomExecute() => null;

        protected override void CustomEnter()
        {
            // A death or a return to life changes the outcome of UpdateIKLogic even while the
            // attack flag stays the same.
            SubscribeAggregator.ListenEvent(Context.Environment.CharacterModel.State, (_, _) => Context.UpdateIKLogic(isAttack.Value));
            SubscribeAggregator.Follow(isAttack, Context.UpdateIKLogic);
        }
    }
}
