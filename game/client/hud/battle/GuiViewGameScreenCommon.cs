/*
 * Runs the menu button and, a set time after the screen opens, raises the intent to show the
 * battle interface. The wait starts in CustomInit and doesn't depend on the button, whose pointer
 * events are only written to the debug log.
 */
using Core.StateMachine;
using EngineCore.TaskSystem;

namespace EngineCore.GuiSystem;

public class GuiViewGameScreenCommon : GuiViewShooterBase<GuiModelGameScreenCommon>
{
    bool _longTapBool;

    public Button ButtonMenu { get; set; } = null!;

    /// <summary>Seconds from the opening of the screen until it raises its intent to show the battle interface.</summary>
    public float LongTapTime { get; set; } = 3;

    protected override void CustomAwake()
    {
        var pointer = ButtonMenu.Object.Add<PointerEvents>();
        pointer.Down += _ => LoggerApplication.LogDebug("long tap OnPointerDown");
        pointer.Up += _ => LoggerApplication.LogDebug("long tap OnPointerUp");
    }

    protected override void CustomInit()
    {
        SubscribeAggregator.Raise(ButtonMenu, ViewModel.OnClickButtonMenu);
        // Reset on each initialisation, so that the toggle in HandleLongTap gives true the first
        // time.
        _longTapBool = false;
        // The sequence mode makes the callback wait for the delay, 3 seconds by default.
        ProcessAggregator.RunTasks(
            TaskPerformingMode.Sequence,
            [new DoWaitForSecondTask().SetContent(LongTapTime), new DoCallbackTask().SetContent(HandleLongTap, "LongTapCallback")]
        );
    }

    void HandleLongTap()
    {
        _longTapBool = !_longTapBool;
        LoggerApplication.LogDebug("long tap callback");
        ViewModel.IntentUiVisible.Dispatch(this, new GameEventSimpleArg<bool>(_longTapBool));
    }
}
