/*
 * Walks through what a player sees after a match, using made-up results. AddSteps lists the pages
 * in order: a banner per result, the team lists, then the reward screen and the steps that act on
 * it. ShowRewards keeps that screen in a field for FinishVideo, and ShowWithChest gives both chest
 * dialogs the same render textures.
 */
namespace Game.DevTools;

/// <summary>The result banners, both post-combat screens and the video offer with its chest.</summary>
sealed class AfterBattleScene : HudScene
{
    static readonly ID _me = new(3);

    readonly ManagerRenderTextures _textures = new();
    GUIControllerPostCombatScreenOLD _screen = null!;

    protected override void AddSteps()
    {
        // Each turn of the loop has its own variable, so every delayed page shows its own result.
        foreach (var result in Enum.GetValues<MatchResult>())
            Page($"{result}", () => Show<GuiControllerMatchResultDialog>(GUIMap.ViewDialogMatchResult).SetMatchResult(result));
        Page(
            "The team lists alone",
            () => Show<GUIControllerPostCombatScreen>(GUIMap.ViewPostCombatScreen).Show(HudStage.CreateResults(), _me, MatchResult.Defeat)
        );
        // The next two steps act on the screen opened here, so they must stay behind it.
        Page("The screen with the rewards", ShowRewards);
        Step("The player's own page", () => Gui.TapKey("key_next"), 0.4f);
        Step("The video has been watched", FinishVideo);
        Step("The offer's dialog", () => ShowWithChest<GuiControllerVideoOfferRewardDialog>(GUIMap.ViewVideoOfferRewardDialog), 0.4f);
    }

    void ShowRewards()
    {
        _screen = ShowWithChest<GUIControllerPostCombatScreenOLD>(GUIMap.ViewPostCombatScreenOLD);
        _screen.SetRewardModel(
            new()
            {
                RewardForFrags = 20,
                RewardForDamages = 44,
                RewardForTaskTime = 14,
                RewardMatchComplete = 150,
                RewardMMR = 12,
            }
        );
        _screen.ChangeActiveVideoOffer(true);
        _screen.Show(HudStage.CreateResults(), _me, MatchResult.Win);
    }

    /// <summary>
    /// Works only after ShowRewards, as the field is null until then.
    /// </summary>
    void FinishVideo()
    {
        _screen.ChangeActiveVideoOffer(false);
        _screen.SetWatchVideoCompleted(true);
    }

    /// <summary>
    /// Creates the dialog itself in order to pass the textures as a parameter, then hands it to
    /// Show like the other pages.
    /// </summary>
    TController ShowWithChest<TController>(ViewDescription view)
        where TController : IGuiViewController, new() =>
        Show(
            Gui.GuiManager.CreateDialog<TController>(view, ShowDialogOptions.DefaultDialogOption, new GuiControllerSimpleParams(_textures))
        );
}
