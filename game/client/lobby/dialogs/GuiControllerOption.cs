/*
 * Turns the two buttons of the option dialog into intents to connect. The address is read from the
 * model at the moment of the click, so IntentConnectCustom carries the latest edit, and an empty
 * field sends an empty text.
 */
namespace Client;

/// <summary>Lets a developer choose between the standard server and a typed address.</summary>
public class GuiControllerOption : GuiControllerShooterBase<GuiModelOption>
{
    public GameEvent<GameEventSimpleArg<string>> IntentConnectCustom { get; } = new();
    public GameEvent<GameEventArgs> IntentConnectStandard { get; } = new();

    protected override void CustomInit()
    {
        SubscribeAggregator.Redispatch(ViewModel.ViewOnClickStandard, IntentConnectStandard);
        SubscribeAggregator.ListenEvent(
            ViewModel.ViewOnClickCustom,
            (_, _) => IntentConnectCustom.Dispatch(this, new(ViewModel.InputFieldText.Value))
        );
    }
}
