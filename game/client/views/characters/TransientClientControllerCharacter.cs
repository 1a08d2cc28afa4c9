/*
 * Switches a character between two states that follow Model.State. StateLive places the character,
 * revives the view and runs an inner state machine that moves it by interpolation or by
 * prediction; StateDie switches the owner's object off and hands the view to its ragdoll.
 * CustomInit wires the skin, the movement component and the outer machine, and launches StateLive
 * even for a dead model. UpdatePositionFromPredictionManager sets the flag that StateLive uses to
 * choose the inner state.
 */
using MiniFsm;

namespace Client.Views;

public enum ViewCharacterModeType
{
    Visible = 0,

    /// <summary>The player sees through this character's eyes, so its body is hidden from his camera.</summary>
    Hidden = 1,
}

/// <summary>Makes a character view follow its replicated model: alive or dead, moved by interpolation or by prediction.</summary>
public abstract class TransientClientControllerCharacter : ClientControllerEntity<ModelCharacter, DefinitionCharacter>
{
    public const string POSITION_UPDATE_SIMPLE_STATE = "statePositionUpdateSimple";
    public const string POSITION_UPDATE_PREDICTION_STATE = "statePositionUpdatePrediction";

    [Inject]
    readonly IDefinitionHolder _defHolder = null!;

    [Inject]
    readonly ClientViewConfig _viewConfig = null!;

    /// <summary>
    /// Kept outside StateLive, so a change made while the character is dead counts at its next
    /// revival.
    /// </summary>
    readonly NotifierProperty<bool> _isPredictionPositionLogic = new();
    Fsm? _characterStateFsm;

    public Transform AutoAimHeadPivot => CharSettings.Head.Transform;

    public Transform AutoAimBodyPivot { get; set; } = null!;

    public ViewCharacterBase ViewCharacter { get; set; } = null!;

    /// <summary>Automatic fire starts when the crosshair meets one of these.</summary>
    public List<Collider> AutoShootingZones { get; } = [];

    public List<Collider> AimZones { get; } = [];

    public MovableCharacterComponent MovableComponent { get; } = new();

    public NotifierProperty<ViewCharacterModeType> Mode { get; } = new();

    /// <summary>
    /// Set in CustomInit; AutoAimHeadPivot and CharacterController throw before that.
    /// </summary>
    public CharacterSettings CharSettings { get; private set; } = null!;

    public Mover CharacterController => CharSettings.CharacterCollider;

    public void ChangeMode(ViewCharacterModeType mode)
    {
        Mode.Value = mode;
        Object.SetLayerBelow(GetCurrentLayer());
    }

    public int GetCurrentLayer() => Mode.Value == ViewCharacterModeType.Hidden ? PhysicsLayers.HiddenBody : PhysicsLayers.Loose;

    public virtual void SetIsMyCharacter(bool isMyCharacter) { }

    /// <summary>True while the local player controls this character.</summary>
    public void UpdatePositionFromPredictionManager(bool value) => _isPredictionPositionLogic.Value = value;

    /// <summary>
    /// Has no effect on a living character, since the view drops the push unless it is dead.
    /// </summary>
    public void RagdollShoot(Vector3 direction, float force, CharacterHitType hitType) =>
        ViewCharacter.RagdollShoot(direction, force, hitType);

    public void SetUnionForMainPlayer(UnionType union) => ViewCharacter.SetTeamColor(_viewConfig.GetTeamColor(union));

    public void ChangePosition(Vector3 position) => MovableComponent.Move(position);

    public void ChangeMoveDirection(Vector2 direction) => ViewCharacter.SetMoveDirection(direction);

    protected override void CustomInit()
    {
        // Clears what an earlier use may have left, before the states read it.
        _isPredictionPositionLogic.Value = false;
        Mode.Value = ViewCharacterModeType.Visible;
        SubscribeAggregator.Follow(Model.DefinitionSkinID, HandleChangeSkin);
        CharSettings =
            Owner.Object.GetBelow<CharacterSettings>()
            ?? throw new InvalidOperationException($"{Owner} has no {nameof(CharacterSettings)}.");
        // Needs CharSettings, and has to precede the launch, because StateLive moves the character
        // through this component on entry.
        MovableComponent.Init(CharSettings, Model, Definition, server: false);
        ViewCharacter.SetSpeed(Definition.speed);
        _characterStateFsm = ProcessAggregator.GetFsm();
        _characterStateFsm.RegisterState(StateCharacter.Live, new StateLive(this));
        _characterStateFsm.RegisterState(StateCharacter.Die, new StateDie(this));
        _characterStateFsm.Launch(StateCharacter.Live);
        base.CustomInit();
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        // The machine is missing if CustomInit failed before it was made.
        if (_characterStateFsm is not null)
            ProcessAggregator.UnregisterFsm(_characterStateFsm);
        _characterStateFsm = null;
    }

    void HandleChangeSkin(string? skinId)
    {
        // An empty skin ID, or a definition that is not a skin, leaves the current look in place.
        if (!string.IsNullOrEmpty(skinId) && _defHolder[skinId] is DefinitionSkin skin)
            ViewCharacter.SetSkin(skin);
    }

    sealed class StateLive(TransientClientControllerCharacter context) : FsmContextedBaseState<TransientClientControllerCharacter>(context)
    {
        Fsm? _updatePositionFsm;

        string PositionState => Context._isPredictionPositionLogic.Value ? POSITION_UPDATE_PREDICTION_STATE : POSITION_UPDATE_SIMPLE_STATE;

        protected override IEnumerator? CustomExecute() => null;

        protected override void CustomEnter()
        {
            Context.ChangePosition(Context.Model.Position.Value);
            // The view neither glides here from where it died, nor falls at the origin if it is dead already.
            Context.Transform.Position = Context.Model.Position.Value;
            Context.Owner.Object.Active = true;
            Context.ViewCharacter.Recovery();
            // Made anew on each entry and not taken from the ProcessAggregator, so CustomExit has
            // to stop it, or the movement would go on after death.
            _updatePositionFsm = new(Context.CoroutineManager, Context.ErrorHandler);
            _updatePositionFsm.RegisterState(
                POSITION_UPDATE_SIMPLE_STATE,
                Context.Container.Make<CharacterUpdatePositionSimpleState>(Context)
            );
            _updatePositionFsm.RegisterState(
                POSITION_UPDATE_PREDICTION_STATE,
                Context.Container.Make<CharacterUpdatePositionPredictionState>(Context)
            );
            _updatePositionFsm.Launch(PositionState);
            // PositionState is evaluated again on each change, so control can pass to or from
            // prediction in the middle of a life.
            SubscribeAggregator.ListenEvent(
                Context._isPredictionPositionLogic,
                (_, _) => _updatePositionFsm?.TryLaunchState(PositionState)
            );
            // Comes last: a model that is dead already leaves this state from here, and CustomExit
            // must then find the inner machine in order to stop it.
            SubscribeAggregator.Follow(Context.Model.State, HandleChangeState);
        }

        protected override void CustomExit()
        {
            // A character that dies in the air would otherwise come back with the jump flag still
            // set.
            Context.ViewCharacter.ChangeJumping(false);
            _updatePositionFsm?.Stop();
            _updatePositionFsm = null;
        }

        void HandleChangeState(StateCharacter state)
        {
            if (state == StateCharacter.Die)
                ChangeState(StateCharacter.Die);
        }
    }

    sealed class StateDie(TransientClientControllerCharacter context) : FsmContextedBaseState<TransientClientControllerCharacter>(context)
    {
        protected override IEnumerator? CustomExecute() => null;

        protected override void CustomEnter()
        {
            // CharSettings was found below this object and goes inactive with it until StateLive
            // turns it on again.
            Context.Owner.Object.Active = false;
            Context.ViewCharacter.Kill();
            SubscribeAggregator.Follow(Context.Model.State, HandleChangeState);
        }

        /// <summary>
        /// A respawn enters StateLive again, so the place, the view and the inner machine are set
        /// up afresh.
        /// </summary>
        void HandleChangeState(StateCharacter state)
        {
            if (state == StateCharacter.Live)
                ChangeState(StateCharacter.Live);
        }
    }
}
