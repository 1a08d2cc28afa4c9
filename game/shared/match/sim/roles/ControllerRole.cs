/*
 * Connects a player's input model to a character through a state machine that starts disabled. The
 * owner supplies the input model and the character, then calls ChangeEnabled. While enabled,
 * ControlledCharacterState copies movement, look, jump and aim to the character on each update,
 * and handles weapon requests through events only while the character is alive. Each weapon gets
 * its own behaviour object, which ControlWeapon replaces on every weapon change.
 */
using MiniFsm;

namespace Game.Match;

/// <summary>Lets one player control one character.</summary>
public class ControllerRole : ControllerBaseDefinitions<ModelRole, DefinitionRole>
{
    public const string CONTROLLED_CHARACTER_STATE = "controlCharacterState";
    public const string DISABLE_STATE = "disableState";

    [Inject]
    readonly ManagerNetworkModelsWeapons _weapons = null!;

    [Inject]
    readonly IDefinitionHolder _definitionHolder = null!;

    [Inject]
    readonly Container _container = null!;

    Fsm _fsm = null!;

    public NotifierProperty<ControllerCharacter?> Character { get; } = new();

    public ModelPlayerInput PlayerInputModel { get; private set; } = null!;

    /// <summary>To be called right after its creation.</summary>
    public void SetPlayerInputModel(ModelPlayerInput inputModel) => PlayerInputModel = inputModel;

    /// <summary>
    /// May be called while control is enabled: the active state listens to Character and enters
    /// itself again for the new one. It must be called before control is first enabled, since that
    /// state throws without a character.
    /// </summary>
    public void SetCharacter(ControllerCharacter character)
    {
        if (character is null)
            throw new ArgumentException($"{GetType().Name}. Character can't be null");
        Character.Value = character;
        Model.ControlledCharacterID.Value = character.ID;
        Model.HasCharacter = true;
    }

    /// <summary>Enables or disables the player's control of the character.</summary>
    public void ChangeEnabled(bool enabled) => _fsm.TryLaunchState(enabled ? CONTROLLED_CHARACTER_STATE : DISABLE_STATE);

    protected override void CustomInit()
    {
        base.CustomInit();
        _fsm = ProcessAggregator.GetFsm();
        _fsm.RegisterState(CONTROLLED_CHARACTER_STATE, new ControlledCharacterState(this));
        _fsm.RegisterState(DISABLE_STATE, null, () => Model.State.Value = RoleStates.Disable);
        _fsm.Launch(DISABLE_STATE);
    }

    sealed class ControlledCharacterState(ControllerRole role) : FsmContextedBaseState<ControllerRole>(role)
    {
        /// <summary>Subscriptions that last while the character is alive.</summary>
        readonly SubscribeAggregator _characterRequestsSubscriber = new();

        ControllerCharacter _character = null!;
        /// <summary>
        /// Null while the character is not alive or control is off.
        /// </summary>
        IRoleControlItemBehaviour? _controlItemBehaviour;

        /// <summary>The weapon to switch to when the grenades run out.</summary>
        ID? _lastNonConsumableWeapon;

        ModelPlayerInput Input => Context.PlayerInputModel;

        protected override void CustomEnter()
        {
            // Kept in a field so that CustomExit still reaches the old character after
            // Context.Character has changed.
            _character = Context.Character.Value ?? throw new InvalidOperationException($"{GetType().Name}. character can't be null");
            Context.Model.State.Value = RoleStates.ControlledCharacter;
            SubscribeAggregator.ListenEvent(Context.Character, (_, _) => ChangeState(CONTROLLED_CHARACTER_STATE));
            SubscribeAggregator.Follow(_character.Model.State, HandleCharacterState);
        }

        protected override void CustomExit()
        {
            // The input is held state on the character, so it is reset here. Otherwise the
            // character would keep its last movement, aim or jump once the updates stop.
            StopListening();
            _character.StopShooting();
            _character.SetIsAim(false);
            _character.SetInputMoveDirection(ExactNormalizedVector2.Zero);
            _character.InputJump(false);
        }

        protected override IEnumerator CustomExecute()
        {
            // Not tied to life: the input is copied while the character is dead too. Only weapon
            // control stops at death.
            while (true)
            {
                _character.SetLookDirection(Input.InputLookDirection.Value);
                _character.SetInputMoveDirection(Input.InputMoveDirection.Value);
                _character.InputJump(Input.InputJump.Value);
                _character.DispersionWeaponLogic.SetIsMoving(Input.InputMove.Value);
                _character.SetIsAim(Input.InputAim.Value);
                yield return null;
            }
        }

        void HandleCharacterState(StateCharacter state)
        {
            // Clears first in every case, so a repeated Live state cannot subscribe twice, and a
            // revived character starts afresh with its current weapon.
            StopListening();
            if (state != StateCharacter.Live)
                return;
            _characterRequestsSubscriber.ListenEvent(Input.OnInputWeaponChange, (_, request) => ChangeWeapon(request.value));
            _characterRequestsSubscriber.ListenEvent(Input.OnReceiveRequestReloadWeapon, (_, _) => _character.ReloadWeapon());
            ControlWeapon(Context._weapons.Models[_character.Model.CurrentWeaponID.Value]);
        }

        void StopListening()
        {
            _characterRequestsSubscriber.Unsubscribe();
            EndItemBehaviour();
        }

        void EndItemBehaviour()
        {
            // The field is cleared before Uninit, so a nested call finds null and cannot end the
            // same behaviour twice, which would throw.
            var ended = _controlItemBehaviour;
            _controlItemBehaviour = null;
            ended?.Uninit();
        }

        /// <summary>Changes the weapon. The id is untrusted and must name another weapon of the character.</summary>
        void ChangeWeapon(ID weaponID)
        {
            // Choosing the current weapon again is ignored, so its behaviour is not restarted. The
            // owner check also rejects a remembered weapon that belongs to an earlier character.
            if (
                _character.Model.CurrentWeaponID.Value == weaponID
                || !Context._weapons.Models.TryGetValue(weaponID, out var weapon)
                || weapon.CharacterOwnerId.Value != _character.ID
            )
                return;
            _character.ChangeWeapon(weaponID);
            ControlWeapon(weapon);
        }

        void ControlWeapon(ModelWeapon weapon)
        {
            var definition = (DefinitionWeapon)Context._definitionHolder[weapon.DefinitionID];
            // The old behaviour must end before the new one starts, or both would react to the
            // same input.
            EndItemBehaviour();
            _controlItemBehaviour = definition.CreateRoleControllerForControl();
            // Injection comes before Init, because Init already runs the subclass's CustomInit.
            Context._container.Inject(_controlItemBehaviour);
            _controlItemBehaviour.Init(Context.Model.OwnerPlayerID, Input, _character, weapon, definition);
            // The listener on a grenade weapon survives a switch to another weapon. Going from
            // grenades to a rifle and back would add a second one without this removal.
            _characterRequestsSubscriber.UnsubscribeEvent(weapon.Bullets, HandleGrenadesLeft);
            // Invoking at once makes an already empty grenade weapon switch straight back. That
            // call re-enters ControlWeapon, so this has to stay the last step, or later lines
            // would overwrite the newer weapon's setup.
            if (definition is DefinitionWeaponGrenadeHandThrower)
                _characterRequestsSubscriber.ListenEvent(weapon.Bullets, HandleGrenadesLeft, invokeAfterSubscribe: true);
            else
                _lastNonConsumableWeapon = weapon.ID;
        }

        void HandleGrenadesLeft(object sender, GenericEventArg<ushort> args)
        {
            // With no other weapon used so far, the character keeps the empty grenades. If the
            // remembered weapon is already in hand, ChangeWeapon ignores the call.
            if (args.Value == 0 && _lastNonConsumableWeapon is { } weapon)
                ChangeWeapon(weapon);
        }
    }
}
