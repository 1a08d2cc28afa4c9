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
    }

    protected override void CustomExit()
    {
        fixedSteps.OnUpdate -= SendAttack;
        playerInput.SendStopShooting();
    }

    void SendAttack()
    {
        if (context.IsZombie && actions.IsFire.Value)
            playerInput.SendShootingUnreliable(
                context.Character.CharSettings.PivotShoot.Position,
                cameraController.Camera.Transform.Forward,
                interpolation.WorldTimeVisible
            );
        else
            playerInput.SendStopShooting();
    }
}
