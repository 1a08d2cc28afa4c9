using Game.Components;
using Game.Views;

namespace Game.Match;

/// <summary>What control means in either view: input goes to the server and the camera, and the weapon strip follows the weapons.</summary>
sealed class ClientRoleCommonEnterControlledLogic(
    ControlledCharacterContext context,
    ModelClientInputActions actions,
    ManagerPlayerInput playerInput,
    CameraController cameraController,
    ManagerViewCharacters managerCharacters,
    ManagerNetworkModelsWeapons weapons,
    ManagerDetectorCrosshairTargets detector,
    ManagerCheckVisibleClient visibility,
    ManagerAutoShooting autoShooting,
    ControlFeedback feedback,
    ManagerClientTimeSynchronization serverClock,
    World world
)
{
    /// <summary>Seconds beyond a round trip in which the server may still confirm a weapon change.</summary>
    const float ConfirmationMargin = 0.15f;

    readonly SubscribeAggregator _subscribeAggregator = new();
    readonly SubscribeAggregator _weaponSubscriber = new();
    readonly ModelCharacter _model = context.Character.Model;

    /// <summary>The weapon that the player asked for last, until the server has had the time to confirm it.</summary>
    ID? _requestedWeapon;
    double _confirmationDue;

    public void Enter()
    {
        var team = _model.Team.Value;
        managerCharacters.SetMainPlayerTeam(team);
        detector.SetTeam(team);
        autoShooting.SetMyTeam(team);
        ChangeWorking(true);
        // Whom the camera saw from elsewhere may be behind walls now, and sight is refreshed only twice a second.
        visibility.AllCharacterVisibleChecker.Uninit();
        feedback.Start(_model);
        FillInventory();

        _subscribeAggregator.ListenEvent(actions.OnClickInventoryItem, (_, args) => HandleClickInventoryItem(args.value));
        _subscribeAggregator.Follow(_model.CurrentWeaponID, HandleChangeWeapon);
        _subscribeAggregator.ListenEvent(weapons.Models.OnAddItem, HandleChangeWeapons);
        _subscribeAggregator.ListenEvent(weapons.Models.OnRemoveItem, HandleChangeWeapons);
        _subscribeAggregator.ListenEvent(actions.CurrentInputMoveDirection, (_, args) => SendInputMove(args.Value));
        _subscribeAggregator.Follow(actions.IsJump, HandleJump);
        _subscribeAggregator.ListenEvent(actions.CurrentInputRotate, (_, args) => HandleRotate(args.Value));
    }

    public void Exit()
    {
        _subscribeAggregator.Unsubscribe();
        _weaponSubscriber.Unsubscribe();
        feedback.Stop();
        ChangeWorking(false);
        playerInput.SendInput(Vector2.Zero);
    }

    /// <summary>Runs in every frame, because recoil and aim assistance turn the camera too.</summary>
    public void Execute()
    {
        playerInput.SendDirection(cameraController.Camera.Transform.Forward);
        SendInputMove(actions.CurrentInputMoveDirection.Value);
        if (_requestedWeapon is { } requested && world.GameTime > _confirmationDue)
        {
            _requestedWeapon = null;
            if (_model.CurrentWeaponID.Value != requested)
                HandleChangeWeapon(_model.CurrentWeaponID.Value);
        }
    }

    void ChangeWorking(bool isWorking)
    {
        autoShooting.Working = isWorking;
        detector.Working = isWorking;
        var character = context.Character;
        if (!character.Exists())
            return;
        character.ComponentContainer.GetCustomComponent<ClientComponentLogicControlZombieWeapon>()?.ChangeBehaviour(isWorking);
        character.UpdatePositionFromPredictionManager(isWorking);
    }

    /// <summary>Turns a move relative to the view into one along the world's axes.</summary>
    void SendInputMove(Vector2 move)
    {
        var look = cameraController.Camera.Transform.Forward;
        var forward = Vectors.Normalize(new Vector2(look.X, look.Z));
        playerInput.SendInput(forward == Vector2.Zero ? move : new Vector2(forward.Y, -forward.X) * move.X + forward * move.Y);
        context.FirstPerson?.HandleInputMove(move);
    }

    void HandleJump(bool isJump)
    {
        if (isJump)
            playerInput.JumpInput();
    }

    void HandleRotate(Vector2 degrees)
    {
        var turn = degrees * cameraController.ZoomFactor;
        cameraController.Rotate(turn.X, turn.Y);
        Execute();
    }

    /// <summary>The hands change at once; the weapon fires when the server has confirmed the change.</summary>
    void HandleClickInventoryItem(ID weaponID)
    {
        _requestedWeapon = weaponID;
        _confirmationDue = world.GameTime + serverClock.AveragePing + ConfirmationMargin;
        playerInput.SendWeaponChange(weaponID);
        context.Screen.SelectInventory(weaponID);
        context.FirstPerson?.HandleChangeWeapon(weapons.Models[weaponID]);
    }

    void HandleChangeWeapon(ID weaponID)
    {
        // The confirmation of an earlier request would bring back a weapon that the player has already put away.
        if (_requestedWeapon is { } requested && weaponID != requested)
            return;
        context.Screen.SelectInventory(weaponID);
        var weapon = weapons.Models[weaponID];
        context.FirstPerson?.HandleChangeWeapon(weapon);
        _weaponSubscriber.Unsubscribe();
        _weaponSubscriber.Follow(weapon.State, _ => context.FirstPerson?.HandleChangeWeaponState());
    }

    void HandleChangeWeapons(object sender, GenericPairEventArgs<ID, ModelWeapon> args)
    {
        if (args.Value.CharacterOwnerId.Value == _model.ID)
            FillInventory();
    }

    void FillInventory() => context.Screen.SetWeaponsToInventory([.. weapons.GetWeaponsForOwner(_model.ID)]);
}
