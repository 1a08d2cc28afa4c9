/*
 * Runs one period of control. Entry opens the input screen, builds a context around the character
 * and that screen, and hands it to the two view states and to the logic common to both. A nested
 * state machine switches the views, while the common logic runs on across a switch. Exit takes all
 * of it down, so the next entry starts with a new context.
 */
using MiniFsm;

namespace Game.Match;

/// <summary>The player controls his character: the input screen is open, and the key U changes between the two views.</summary>
sealed class ControlledCharacterState(
    ClientControllerRole role,
    GUIManager guiManager,
    ManagerCrosshair managerCrosshair,
    MobileInputClientActions touch,
    PCManagerInputClientActions keyboard,
    IDefinitionHolder definitions,
    World world
) : FsmBaseState
{
    const string FPS_STATE = "fps_controlled_character";
    const string THIRD_PERSON_STATE = "c_3dView_state";

    ControlledCharacterContext? _context;
    ClientRoleCommonEnterControlledLogic? _commonLogic;
    Fsm? _viewFsm;

    protected override void CustomEnter()
    {
        // Leaves before anything is built, which is why the exit code allows for null fields.
        if (!role.Model.IsActive)
        {
            ChangeState(ClientControllerRole.DISABLE_STATE);
            return;
        }

        // First, so that the state can still be left if something below fails.
        SubscribeAggregator.ListenEvent(role.Model.OnChangeActive, HandleChangeActive);
        // Enters this same state again, because the context, the views and the common logic are
        // all bound to one character.
        SubscribeAggregator.ListenEvent(role.OnChangeCharacter, (_, _) => ChangeState(ClientControllerRole.CONTROLLED_CHARACTER_STATE));

        var character = role.Character!;
        _context = new(character, OpenInputScreen(), definitions.GetCharacterType(this, character.Model) == CharacterType.Zombie);

        _viewFsm = new(role.CoroutineManager, role.ErrorHandler);
        _viewFsm.RegisterState(FPS_STATE, role.Container.Make<RoleControlledFPSCharacterState>(_context));
        _viewFsm.RegisterState(THIRD_PERSON_STATE, role.Container.Make<ClientControllerRoleCharacter3DPersonViewState>(_context));
        // The model gives only the first view. If control began with FpsControl true and U led to
        // third person, the next entry still starts in first person.
        _viewFsm.Launch(role.Model.FpsControl ? FPS_STATE : THIRD_PERSON_STATE);

        _commonLogic = role.Container.Make<ClientRoleCommonEnterControlledLogic>(_context);
        // Comes after the launch of the view, since Enter passes the current weapon to whatever
        // first-person state the context holds by then.
        _commonLogic.Enter();
    }

    protected override IEnumerator CustomExecute()
    {
        while (true)
        {
            _commonLogic!.Execute();
            // A zombie has no first-person hands.
            if (world.Input.IsPressed(Key.U) && !_context!.IsZombie)
                _viewFsm!.LaunchState(_viewFsm.CurrentStateName == FPS_STATE ? THIRD_PERSON_STATE : FPS_STATE);
            yield return null;
        }
    }

    /// <summary>
    /// The common logic and the view stop before the screen closes, as both work on the context
    /// that holds it.
    /// </summary>
    protected override void CustomExit()
    {
        touch.DropInputScreen();
        keyboard.DropInputScreen();
        _commonLogic?.Exit();
        _commonLogic = null;
        _viewFsm?.Stop();
        _viewFsm = null;
        managerCrosshair.SetPlayerInputScreen(null);
        _context?.Screen.Close();
        _context = null;
    }

    GUIControllerPlayerInputScreen OpenInputScreen()
    {
        var screen = guiManager.CreateDialog<GUIControllerPlayerInputScreen>(
            GUIMap.ViewPlayerInputScreen,
            ShowDialogOptions.DefaultScreenOption
        );
        touch.SetScreen(screen);
        keyboard.SetScreen(screen);
        managerCrosshair.SetPlayerInputScreen(screen);
        return screen;
    }

    void HandleChangeActive(object sender, GameEventArgs args)
    {
        // A change of FpsControl alone also arrives here and does nothing until control begins
        // anew.
        if (!role.Model.IsActive)
            ChangeState(ClientControllerRole.DISABLE_STATE);
    }
}
