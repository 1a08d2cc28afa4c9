/*
 * Extends the common results view with tabs and two pages, of which the controller's
 * CurrentStatState shows one at a time.
 */
namespace EngineCore.GuiSystem;

public class GUIViewPostCombatScreenOLD : GUIViewPostCombatBase<GUIModelPostCombatScreenOLD>
{
    public Button ButtonToLobby { get; set; } = null!;
    public GUIViewTabsContainer Tabs { get; set; } = null!;
    public SceneObject TeamStatPage { get; set; } = null!;
    public GuiViewPostCombatMyStatOLD MyStatPage { get; set; } = null!;

    protected override void CustomInit()
    {
        base.CustomInit();
        AddInnerView(Tabs, ViewModel.TabContainer);
        // The inner page works on this screen's own model, so it sees the same reward and events.
        AddInnerView(MyStatPage, ViewModel);
        SubscribeAggregator.Raise(ButtonToLobby, ViewModel.OnClickToLobby);
        SubscribeAggregator.Follow(ViewModel.CurrentStatState, ShowPage);
    }

    void ShowPage(GUIModelPostCombatScreenOLD.States page)
    {
        MyStatPage.SetActive(page == GUIModelPostCombatScreenOLD.States.MyStat);
        TeamStatPage.Active = page == GUIModelPostCombatScreenOLD.States.TeamStat;
        // The next button leads from the team lists to the player's statistics, so it is hidden
        // once that page is open.
        ButtonNext.Object.Active = TeamStatPage.Active;
    }
}
