using Client.Views;
using MiniFsm;

namespace Game.Match;

/// <summary>First person: the rig with the hands exists, and the character's body is hidden from the camera.</summary>
sealed class RoleControlledFPSCharacterState(
    ControlledCharacterContext context,
    Container container,
    World world,
    CameraController cameraController,
    ManagerInputVariants inputVariants,
    ManagerPlayerInput playerInput,
    ManagerNetworkModelsWeapons weapons,
    ManagerContainerMetaCalculator metaCalculator,
    IDefinitionHolder definitions
) : FsmBaseState
{
    ClientMyCharacter? _rig;

    ViewMyHand Hand => _rig!.Hand;

    /// <summary>Called when the player asks for a weapon, and again when the server confirms it.</summary>
    public void HandleChangeWeapon(ModelWeapon weapon)
    {
        var isInHand = weapon.ID == Hand.ViewModel.WeaponModel.ID;
        Hand.ChangeWeapon(weapon, DefinitionOf(weapon));
        // Other controls would lower the sight that the player may have raised since he asked.
        if (!isInHand)
            inputVariants.ChangeInputVariant(Hand.CurrentWeapon.InputVariantID);
        HandleChangeWeaponState();
    }

    /// <summary>Until the server confirms a weapon, its known state is that in which it was put away.</summary>
    public void HandleChangeWeaponState()
    {
        var weapon = Hand.ViewModel.WeaponModel;
        Hand.ChangeReload(weapon.State.Value == WeaponState.Reload && weapon.ID == context.Character.Model.CurrentWeaponID.Value);
    }

    public void HandleInputMove(Vector2 move) => Hand.SetMoveForce(move.Length());

    protected override IEnumerator? CustomExecute() => null;

    protected override void CustomEnter()
    {
        if (_rig is not null)
            throw new InvalidOperationException($"{this}. controller my character already created");

        var character = context.Character;
        _rig = world.Copy(
            world.Resources.Require<ClientMyCharacter>(ClientMyCharacter.TemplatePath),
            character.Owner.Position,
            character.Owner.Rotation
        );
        container.Inject(_rig);
        inputVariants.SetPlayerInputScreen(context.Screen);
        inputVariants.SetMyCharacter(_rig);

        var weapon = weapons.Models[character.Model.CurrentWeaponID.Value];
        var info = metaCalculator.Calculator.GetWeaponInfo(weapon.DefinitionID, weapon.Level.Value);
        _rig.Init(character, weapon, info, DefinitionOf(weapon));
        inputVariants.ChangeInputVariant(Hand.CurrentWeapon.InputVariantID);
        HandleChangeWeaponState();
        context.FirstPerson = this;

        cameraController.HandCamera.IsEnabled = true;
        character.ChangeMode(ViewCharacterModeType.Hidden);
        cameraController.WatchImmediately(_rig.CameraPivot);
        _rig.ImmediatelySyncOwnerPosition();
    }

    protected override void CustomExit()
    {
        context.FirstPerson = null;
        inputVariants.RemoveCurrentInputVariant();
        inputVariants.DropData();
        // Without the hands nobody would tell the server that the trigger and the sight were let go.
        playerInput.SendStopShooting();
        playerInput.SendIsAim(false);

        cameraController.HandCamera.IsEnabled = false;
        _rig?.Uninit();
        _rig?.Object.Destroy();
        _rig = null;
    }

    DefinitionWeapon DefinitionOf(ModelWeapon weapon) => (DefinitionWeapon)definitions[weapon.DefinitionID];
}
