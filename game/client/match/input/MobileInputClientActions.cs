/*
 * Copies the events of the on-screen controls into the shared action model. SetScreen subscribes
 * to the screen and its buttons, with held controls mirrored as states and reload and jump clicks
 * turned into pulses. While input is off, events are dropped and each frame resets the movement
 * and the buttons. DropInputScreen ends the subscriptions.
 */
namespace Game.Match;

/// <summary>Mirrors the touch controls of the input screen.</summary>
public class MobileInputClientActions : ManagerInputClientActionsBase
{
    readonly SubscribeAggregator _subscribeAggregator = new();

    protected override string ConfigPath => ControlConfig.TouchPath;

    public override void SetScreen(GUIControllerPlayerInputScreen screen)
    {
        var buttons = screen.CurrentInputVariant;
        // Subscribed directly and not through Listen, so that a variant change releases the
        // buttons even while input is off.
        _subscribeAggregator.ListenEvent(screen.ViewModel.InputVariantID, (_, _) => ReleaseButtons());
        Listen(screen.CurrentInputMoveDirection.OnValueChanged, move => Model.CurrentInputMoveDirection.Value = move.Value);
        Listen(screen.CurrentInputRotate.OnValueChanged, swipe => Model.CurrentInputRotate.Value = ToDegrees(swipe.Value));
        Mirror(buttons.InputShooting, Model.IsFire);
        Listen(screen.OnClickInventoryItem, weapon => Model.OnClickInventoryItem.Dispatch(this, weapon));
        Mirror(buttons.InputAim, Model.IsAim);
        Listen(buttons.OnClickReload, _ => Pulse(Model.IsReload));
        Listen(buttons.OnClickAim, args => Model.OnClickAim.Dispatch(this, args));
        Listen(buttons.OnClickJump, _ => Pulse(Model.IsJump));
    }

    public override void DropInputScreen()
    {
        // Reset by hand, since no event can bring the direction back to zero once the
        // subscriptions are gone.
        Model.CurrentInputMoveDirection.Value = Vector2.Zero;
        _subscribeAggregator.Unsubscribe();
    }

    /// <summary>Releases everything, because a finger that is lifted while input is off is not reported.</summary>
    protected override void DisabledInputTick()
    {
        Model.CurrentInputMoveDirection.Value = Vector2.Zero;
        ReleaseButtons();
    }

    /// <summary>
    /// Subscribers see the press during the first assignment. Going back to false at once makes the
    /// next click a change again; a value left at true would not report it.
    /// </summary>
    static void Pulse(NotifierProperty<bool> action)
    {
        action.Value = true;
        action.Value = false;
    }

    void ReleaseButtons()
    {
        Model.IsAim.Value = false;
        Model.IsFire.Value = false;
        Model.IsJump.Value = false;
        Model.IsReload.Value = false;
    }

    /// <summary>
    /// EnabledInput is checked when the event arrives, not when subscribing, so the subscriptions
    /// survive input being switched off and on.
    /// </summary>
    void Listen<T>(IGameEvent<T> control, Action<T> handler) =>
        _subscribeAggregator.ListenEvent(
            control,
            (_, args) =>
            {
                if (EnabledInput)
                    handler(args);
            }
        );

    void Mirror(NotifierProperty<bool> control, NotifierProperty<bool> action)
    {
        // The event tells only of changes, so the current state is copied as well: a button
        // already held when the screen is set counts at once, provided input is on.
        Listen(control.OnValueChanged, isHeld => action.Value = isHeld.Value);
        if (EnabledInput)
            action.Value = control.Value;
    }
}
