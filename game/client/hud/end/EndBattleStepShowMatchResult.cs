using Game.Views;
using MiniFsm;

namespace Game.Match;

/// <summary>The camera rises above the player's character while the result banner shows.</summary>
public class EndBattleStepShowMatchResult(
    EndBattleClientContextSimple context,
    GUIManager guiManager,
    CameraController cameraController,
    ManagerViewCharacters viewCharacters
) : FsmBaseState
{
    const double Seconds = 3.5;
    const float LookDistance = 20;

    GuiControllerMatchResultDialog? _dialog;

    public GameEvent<GameEventArgs> OnCompleted { get; } = new();

    protected override IEnumerator CustomExecute()
    {
        LaunchCamera();
        // On the layer of the menu's button, which it blocks too.
        _dialog = guiManager.CreateDialog<GuiControllerMatchResultDialog>(
            GUIMap.ViewDialogMatchResult,
            HudStyle.Overlay(UILayers.Widget) with
            {
                BlockOtherArea = true,
            }
        );
        _dialog.SetMatchResult(context.MyResult);
        yield return new CoroutineSystemWaitForSeconds(Seconds);
        OnCompleted.Dispatch(this, GameEventArgs.Empty);
    }

    protected override void CustomExit()
    {
        _dialog?.Close();
        _dialog = null;
    }

    void LaunchCamera()
    {
        // It rises above a player who has just died already, and would turn away from his killer in a single frame.
        if (cameraController.State.Value == CameraState.WatchForTargetFlyUp)
            return;
        if (!viewCharacters.TryGetViewController(context.MyCharacterID, out var character))
            return;
        var eye = cameraController.Camera.Transform;
        var ahead = Vectors.Normalize(eye.Forward with { Y = 0 });
        // The hit box stays where he stood. The head of a fallen body may lie in a corner, where the camera has no room to rise.
        cameraController.WatchForTargetFlyUp(character.CharSettings.Head.Transform, eye.Position + LookDistance * ahead);
    }
}
