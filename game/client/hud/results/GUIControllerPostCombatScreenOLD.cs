/*
 * Adds tabs, rewards and a video offer to the common results screen. A click on a tab or on the
 * next button changes the selected tab, the selected tab sets CurrentStatState, and the view shows
 * the page for that state. SetRewardModel has to come before Show, whose update event makes the
 * view read the model.
 */
namespace EngineCore.GuiSystem;

/// <summary>Two pages: the team lists, and the player's own statistics with the rewards. It is opened with the render texture service as its parameter.</summary>
public class GUIControllerPostCombatScreenOLD : GUIControllerPostCombatBase<GUIModelPostCombatScreenOLD>
{
    [Inject]
    readonly ManagerLocalization _localization = null!;

    public GameEvent<GameEventArgs> OnClickToLobby { get; } = new();
    public GameEvent<GameEventArgs> OnClickWatchVideoAd { get; } = new();

    /// <summary>Sets the reward that the next <c>Show</c> displays.</summary>
    public void SetRewardModel(ModelPostCombatReward reward) => ViewModel.RewardModel = reward;

    public void ChangeActiveVideoOffer(bool isActive) => ViewModel.VideoAdOffer.IsActive.Value = isActive;

    public void SetWatchVideoCompleted(bool isCompleted) => ViewModel.WatchVideoCompleted.Value = isCompleted;

    protected override void CustomInit()
    {
        base.CustomInit();
        // The opener must pass the service as the first entry of the parameters; an object of
        // another type fails at this cast.
        ViewModel.ManagerRenderTextures = (ManagerRenderTextures)GetInitialParams<GuiControllerSimpleParams>()!.Data[0];
        SubscribeAggregator.Redispatch(ViewModel.OnClickToLobby, OnClickToLobby);
        SubscribeAggregator.Redispatch(ViewModel.VideoAdOffer.OnClick, OnClickWatchVideoAd);

        var tabs = CreateInnerController<GUIControllerTabsContainer, GUIModelTabsContainer>(ViewModel.TabContainer);
        // The tab ids are the names of the States members, because the handler below parses the id
        // back into the enum. An id that is no member would make Enum.Parse throw.
        tabs.AddTab(nameof(GUIModelPostCombatScreenOLD.States.TeamStat), _localization.GetTranslate("key_postCombat_team_tab"));
        tabs.AddTab(nameof(GUIModelPostCombatScreenOLD.States.MyStat), _localization.GetTranslate("key_postCombat_player_tab"));
        // Selected before SelectedTab is followed, since the handler needs a tab to read the id
        // from.
        tabs.SelectTab(nameof(GUIModelPostCombatScreenOLD.States.TeamStat));
        SubscribeAggregator.Follow(
            ViewModel.TabContainer.SelectedTab,
            tab => ViewModel.CurrentStatState.Value = Enum.Parse<GUIModelPostCombatScreenOLD.States>(tab!.ID.Value)
        );
        SubscribeAggregator.ListenEvent(tabs.OnTabClick, (_, args) => tabs.SelectTab(args.Model.ID.Value));
        SubscribeAggregator.ListenEvent(ViewModel.OnClickNext, (_, _) => tabs.Next());
    }
}
