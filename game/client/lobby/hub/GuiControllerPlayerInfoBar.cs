/*
 * Follows the nickname in the player's state, writing an empty string for null, and passes menu
 * clicks on as an intent.
 */
namespace Client;

public class GuiControllerPlayerInfoBar : GuiControllerShooterBase<GuiModelPlayerInfoBar>
{
    public GameEvent<GameEventArgs> IntentOpenMenu { get; } = new();

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(
            Container.Resolve<IModelPlayerState>().PlayerState.nickName,
            name => ViewModel.NickName.Value = name ?? ""
        );
        SubscribeAggregator.Redispatch(ViewModel.ViewOnMenuClick, IntentOpenMenu);
    }
}
