/*
 * Builds a GUI stage, opens the loading screen and then the error dialog through the same
 * GuiManager, and fills the dialog through its controller. A step hides the action button and a
 * check confirms that its text has gone. The stage is disposed together with the scene.
 */
namespace Game.DevTools;

/// <summary>The error dialog with a line of technical detail, over the loading screen, as after a failed start.</summary>
[SceneGroup(SceneGroup.Battle)]
public sealed class ErrorDialogScene : DeveloperScene
{
    GuiStage _stage = null!;

    public override bool NeedsWholeWindow => true;

    protected override void Build()
    {
        _stage = new(World);
        new ManagerLoadingScreen(_stage.GuiManager).Open(LockSource.None);
        var texts = _stage.Container.Resolve<ManagerLocalization>();
        var dialog = _stage.GuiManager.CreateDialog<GuiControllerErrorDialog>(GUIMap.ViewErrorDialog, ShowDialogOptions.ErrorOption);
        dialog.SetTitle(texts.GetTranslate("key_errorDialog_joinTimeout_title"));
        dialog.SetDescription(texts.GetTranslate("key_errorDialog_joinTimeout_text"));
        dialog.SetStatus("In state join: <master> did not answer within 10 s");
        dialog.SetActionText(texts.GetTranslate("key_retry"));
        Step("Hide the action", () => dialog.ChangeActiveActionButton(false));
        // The text is read from the dialog's view model, so the check holds in whatever language
        // the label was set.
        Check("The action is gone", () => !_stage.IsSeen(dialog.ViewModel.ActionText.Value));
    }

    protected override void Destroyed() => _stage.Dispose();
}
