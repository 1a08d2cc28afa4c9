/*
 * Runs a three-state machine that keeps the weapon view in step with the replicated weapon ID.
 * Init registers the states and launches the change state, which releases the old weapon, mounts
 * the new one and passes on to idle. Idle and reload both go back to change when the ID changes,
 * and they swap with each other as the weapon model's state enters or leaves Reload. The states
 * share the three Current properties, which MountWeapon fills and ReleaseWeapon clears.
 */
using Client.Views;
using MiniFsm;

namespace Game.Components;

public readonly record struct ContextComponentControlWeaponCharacter(
    ClientLogicControllerCharacterBattle Character,
    ModelCharacter CharacterModel
);

/// <summary>Keeps a soldier's current weapon in his hands and animates his reloads.</summary>
public class ClientComponentLogicControlWeaponCharacter : AbstractUniversalComponentWithEnvironment<ContextComponentControlWeaponCharacter>
{
    const string CHANGE_STATE = "stateWeaponChange";
    const string IDLE_STATE = "stateWeaponIdle";
    const string RELOAD_STATE = "stateWeaponReload";

    [Inject]
    readonly IProcessAggregator _processAggregator = null!;

    [Inject]
    readonly IErrorHandler _errorHandler = null!;

    [Inject]
    readonly IDefinitionHolder _defHolder = null!;

    [Inject]
    readonly ManagerNetworkModelsWeapons _managerWeapons = null!;

    [Inject]
    readonly FactoryViewWeapons _weaponFactory = null!;

    public NotifierProperty<bool> IsMyCharacter { get; } = new();

    public ViewWeapon? CurrentWeapon { get; private set; }

    public DefinitionWeapon? CurrentDefinitionWeapon { get; private set; }

    public ModelWeapon? CurrentWeaponModel { get; private set; }

    ViewCharacterBase View => Environment.Character.ViewCharacter;

    public override void Init(UniversalComponentContainer container)
    {
        base.Init(container);
        // The change state moves on to idle as soon as it is entered, so the states have to be
        // registered before the launch.
        var fsm = _processAggregator.GetFsm();
        fsm.RegisterState(CHANGE_STATE, new StateWeaponChange(this));
        fsm.RegisterState(IDLE_STATE, new StateWeaponIdle(this));
        fsm.RegisterState(RELOAD_STATE, new StateWeaponReload(this));
        fsm.Launch(CHANGE_STATE);
    }

    public override void Uninit()
    {
        ReleaseWeapon();
        _processAggregator.Uninit();
        base.Uninit();
    }

    /// <summary>
    /// A weapon mounted later gets the stored value from MountWeapon; with no weapon in hand the
    /// second assignment does nothing.
    /// </summary>
    public void SetIsMyCharacter(bool isMyCharacter)
    {
        IsMyCharacter.Value = isMyCharacter;
        CurrentWeapon?.IsMyWeapon.Value = isMyCharacter;
    }

    void MountWeapon()
    {
        var id = Environment.CharacterModel.CurrentWeaponID.Value;
        // Both lookups come before the first assignment, so an unknown weapon leaves the three
        // Current properties null, as ReleaseWeapon left them.
        if (
            !_managerWeapons.Models.TryGetValue(id, out var model)
            || !_defHolder.TryGetTypedDefinition<DefinitionWeapon>(model.DefinitionID, out var definition)
        )
            throw new InvalidOperationException($"Character {Environment.CharacterModel.ID} holds the unknown weapon {id}.");
        // Stored before Init runs, so that if Init throws, the next ReleaseWeapon still finds this
        // view and disposes of it.
        CurrentWeapon = _weaponFactory.GetWeapon(definition);
        CurrentWeaponModel = model;
        CurrentDefinitionWeapon = definition;
        CurrentWeapon.Init(Environment.Character, model, definition, IsMyCharacter.Value);
        View.EnabledRightHandIK = true;
    }

    /// <summary>
    /// Can run with nothing mounted, as on the first change or after a failed mount. The references
    /// are cleared last, because the factory needs the view.
    /// </summary>
    void ReleaseWeapon()
    {
        if (CurrentWeapon.Exists())
        {
            CurrentWeapon.Uninit();
            _weaponFactory.DisposeWeapon(CurrentWeapon);
        }
        CurrentWeapon = null;
        CurrentDefinitionWeapon = null;
        CurrentWeaponModel = null;
    }

    sealed class StateWeaponChange(ClientComponentLogicControlWeaponCharacter context)
        : FsmContextedBaseState<ClientComponentLogicControlWeaponCharacter>(context)
    {
        protected override IEnumerator? CustomExecute() => null;

        protected override void CustomEnter()
        {
            Context.ReleaseWeapon();
            try
            {
                Context.MountWeapon();
            }
            catch (Exception exception)
            {
                // An unarmed character is better than an invisible one.
                Context._errorHandler.Process(exception);
            }
            // Reached after a failed mount too. Idle then waits for the next weapon ID.
            ChangeState(IDLE_STATE);
        }
    }

    sealed class StateWeaponIdle(ClientComponentLogicControlWeaponCharacter context)
        : FsmContextedBaseState<ClientComponentLogicControlWeaponCharacter>(context)
    {
        protected override IEnumerator? CustomExecute() => null;

        protected override void CustomEnter()
        {
            SubscribeAggregator.ListenEvent(Context.Environment.CharacterModel.CurrentWeaponID, (_, _) => ChangeState(CHANGE_STATE));
            // Without a weapon model there is no reload to watch, and just a new weapon ID leads
            // out of idle.
            if (Context.CurrentWeaponModel is { } weapon)
                SubscribeAggregator.Follow(weapon.State, HandleChangeState);
        }

        void HandleChangeState(WeaponState state)
        {
            if (state == WeaponState.Reload)
                ChangeState(RELOAD_STATE);
        }
    }

    sealed class StateWeaponReload(ClientComponentLogicControlWeaponCharacter context)
        : FsmContextedBaseState<ClientComponentLogicControlWeaponCharacter>(context)
    {
        float _leftHandIKPositionWeight;
        float _leftHandIKRotationWeight;
        bool _enabledRightHandIk;

        ViewCharacterBase View => Context.View;

        /// <summary>
        /// The definition and the model are not null here: idle enters this state through a model
        /// that MountWeapon set together with its definition.
        /// </summary>
        protected override void CustomEnter()
        {
            View.Animator.SetBool(ViewCharacterAnimatorParams.RELOAD_PROPERTY_NAME, true);
            // Saved before SetGrip overwrites them, so that CustomExit can give the hands back as
            // they were.
            _leftHandIKPositionWeight = View.LeftHandIKPositionWeight;
            _leftHandIKRotationWeight = View.LeftHandIKRotationWeight;
            _enabledRightHandIk = View.EnabledRightHandIK;
            SetGrip(0, 0);
            View.EnabledRightHandIK = false;
            View.Animator.FitSpeed(View.ViewSettings.ReloadTime, Context.CurrentDefinitionWeapon!.ReloadTime);
            SubscribeAggregator.ListenEvent(Context.Environment.CharacterModel.CurrentWeaponID, (_, _) => ChangeState(CHANGE_STATE));
            SubscribeAggregator.Follow(Context.CurrentWeaponModel!.State, HandleChangeState);
        }

        protected override IEnumerator CustomExecute()
        {
            for (var left = Context.CurrentDefinitionWeapon!.ReloadTime; ; )
            {
                left -= Context.World.FrameTime;
                // Fades the left hand back to the weapon at the end of the reload. With an
                // interpolation time of 0.5 s, the weight is 0 at 2 s left, 0.5 at 0.25 s left and
                // 1 from the end on. The test for left <= 0 also avoids 0 / 0. The loop has no end
                // of its own and holds the weight at 1 until the state is left.
                var weight = left <= 0 ? 1 : 1 - Math.Min(left / View.ViewSettings.InterpolationTimeWeightIKAtReload, 1);
                SetGrip(weight, weight);
                yield return null;
            }
        }

        protected override void CustomExit()
        {
            View.Animator.SetBool(ViewCharacterAnimatorParams.RELOAD_PROPERTY_NAME, false);
            SetGrip(_leftHandIKPositionWeight, _leftHandIKRotationWeight);
            View.EnabledRightHandIK = _enabledRightHandIk;
            // Undoes FitSpeed, which would otherwise go on scaling the animator after the reload.
            View.Animator.Speed = 1;
        }

        void SetGrip(float position, float rotation)
        {
            View.LeftHandIKPositionWeight = position;
            View.LeftHandIKRotationWeight = rotation;
        }

        void HandleChangeState(WeaponState state)
        {
            if (state != WeaponState.Reload)
                ChangeState(IDLE_STATE);
        }
    }
}
