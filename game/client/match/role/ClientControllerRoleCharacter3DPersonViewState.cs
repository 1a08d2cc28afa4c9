using Client.Views;
using MiniFsm;

namespace Game.Match;

/// <summary>
/// Third person. A zombie attacks in this view; a soldier cannot fire in it. Each step says anew whether the character attacks, since
/// a message to fire from the first person may arrive after the one to stop.
/// </summary>
sealed class ClientControllerRoleCharacter3DPersonViewState(
    ControlledCharacterContext context,
    CameraController cameraController,
    ModelClientInputActions actions,
    ManagerPlayerInput playerInput,
    ManagerInterpolation interpolation,
    EngineComponentFixedUpdateTimeProvider fixedSteps
) : FsmBaseState
{
    /// <summary>A click counts as held until a step has passed, however short it was.</summary>
    bool _isClicked;

    protected override IEnumerator? CustomExecute() => null;

    protected override void CustomEnter()
    {
        cameraController.WatchFor3DView(context.Character.ViewCharacter.PivotHead);
        context.Character.ChangeMode(ViewCharacterModeType.Visible);
        fixedSteps.OnUpdate += SendAttack;
        if (!context.IsZombie)
            return;
        context.Screen.SetInputVariant(GUIControllerPlayerInputScreen.VariantAssault);
        context.Screen.CurrentInputVariant.ChangeActiveGunButton(true);
        SubscribeAggregator.ListenEvent(actions.IsFire, (_, isHeld) => _isClicked |= isHeld.Value);
    }

    protected override void CustomExit()
    {
        fixedSteps.OnUpdate -= SendAttack;
        playerInput.SendStopShooting();
    }

    void SendAttack()
    {
        if (context.IsZombie && (actions.IsFire.Value || _isClicked))
            playerInput.SendAutomaticShooting(
                context.Character.CharSettings.PivotShoot.Position,
                cameraController.Camera.Transform.Forward,
                interpolation.WorldTimeVisible
            );
        else
            playerInput.SendStopShooting();
        _isClicked = false;
    }
}
