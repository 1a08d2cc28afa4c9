/*
 * Writes the status and timer texts into the matchmaking dialog's model and passes the view's
 * cancel click on as IntentCancel, so the matchmaking logic can work without touching the model or
 * the view.
 */
namespace Client;

public class GuiModelMatchMakingDialog : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> ViewCancelClick { get; } = new();
    public NotifierProperty<string> Status { get; } = new(value: "");
    public NotifierProperty<string> Timer { get; } = new(value: "");
}

public class GuiControllerMatchMakerDialog : GuiControllerShooterBase<GuiModelMatchMakingDialog>
{
    public GameEvent<GameEventArgs> IntentCancel { get; } = new();

    public void SetStatus(string status) => ViewModel.Status.Value = status;

    public void SetTimerText(string text) => ViewModel.Timer.Value = text;

    protected override void CustomInit() => SubscribeAggregator.Redispatch(ViewModel.ViewCancelClick, IntentCancel);
}
