/*
 * Passes button input from the view model on to the game. Clicks on aim, reload and jump are
 * forwarded as events, while aiming and shooting are kept as states that last between events. The
 * two ChangeActive methods go the other way and tell the view which buttons to show.
 */
namespace EngineCore.GuiSystem;

/// <summary>The input of the action buttons. Each kind of weapon has its own set of buttons; all sets write here.</summary>
public class GuiControllerVariantPlayerInput : GuiControllerShooterBase<GuiModelVariantPlayerInput>
{
    public GameEvent<GameEventArgs> OnClickAim { get; } = new();
    public GameEvent<GameEventArgs> OnClickReload { get; } = new();
    public GameEvent<GameEventArgs> OnClickJump { get; } = new();
    public NotifierProperty<bool> InputAim { get; } = new();
    public NotifierProperty<bool> InputShooting { get; } = new();

    public void ChangeActiveGunButton(bool isActive) => ViewModel.IsVisibleGunButton.Value = isActive;

    public void ChangeActiveCancelAimButton(bool isActive) => ViewModel.IsVisibleCancelAimButton.Value = isActive;

    protected override void CustomInit()
    {
        SubscribeAggregator.Redispatch(ViewModel.OnClickReload, OnClickReload);
        SubscribeAggregator.Redispatch(ViewModel.OnClickAim, OnClickAim);
        SubscribeAggregator.Redispatch(ViewModel.OnClickJump, OnClickJump);
        // Stored in a property, so the game can read at any time whether aim is held, as well as
        // listen for the change.
        SubscribeAggregator.ListenEvent(ViewModel.OnInputAim, (_, args) => InputAim.Value = args.value);
        SubscribeAggregator.ListenEvent(ViewModel.OnInputShooting, (_, args) => InputShooting.Value = args.value);
    }
}
