/*
 * Offers the setters through which a zombie escape's preparation and countdown reach the screen.
 * Each setter writes to a component that CustomInit registered under a key, so none of them may be
 * called before the screen is initialised. ManagerPrepareMatchVisualizer drives the progress bar
 * and its visibility.
 */
namespace EngineCore.GuiSystem;

/// <summary>Shows the preparation and the countdown of a zombie escape.</summary>
public class GuiControllerGameScreenZombieEscape : GuiControllerShooterBase<GuiModelScreenZombieEscape>
{
    GuiControllerComponentBool _visibilityProgress = null!;
    GuiControllerFloatComponent _progress = null!;
    GuiControllerComponentText _nick = null!;
    GuiControllerComponentCustomEvent _punchTimer = null!;
    GuiControllerComponentText _countDownText = null!;
    GuiControllerComponentBool _countDownActive = null!;

    public void SetNick(string? nick) => _nick.Text = nick;

    public void ChangeActiveProgress(bool isActive) => _visibilityProgress.Value = isActive;

    /// <summary>
    /// ManagerPrepareMatchVisualizer passes a fraction here, its progress divided by 255.
    /// </summary>
    public void SetProgress(float progress) => _progress.Value = progress;

    public void SetActiveCountDownWidget(bool isActive) => _countDownActive.Value = isActive;

    /// <summary>
    /// Changes only the number and its punch. Whether the countdown is seen is set apart, by
    /// SetActiveCountDownWidget.
    /// </summary>
    public void SetCountDownValue(int value)
    {
        _countDownText.Text = $"{value}";
        _punchTimer.DoEvent();
    }

    protected override void CustomInit()
    {
        // Binds the container to the one in the view model, which the view shows too, so both
        // sides meet by key.
        var components = CreateInnerController<GuiControllersComponentContainer, ModelsComponentContainer>(ViewModel.ComponentsContainer);
        _visibilityProgress = components.AddFlag(BattleScreenKeys.VisibilityProgress);
        _progress = components.AddNumber(BattleScreenKeys.Progress);
        _nick = components.AddText(BattleScreenKeys.CharacterNick);
        _punchTimer = components.AddEvent(BattleScreenKeys.PunchTimer);
        _countDownText = components.AddText(BattleScreenKeys.CountDownText);
        _countDownActive = components.AddFlag(BattleScreenKeys.CountDownActive);
    }
}
