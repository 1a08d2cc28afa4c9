/*
 * Fills the labels of the player's own page from the shared view model. CustomInit connects the
 * view once: figures are written at each OnUpdate, while the note about the watched video follows
 * its own property. Both chest pictures, on the offer and on the watched card, are handed to one
 * call of ChestOfferCameraRender.
 */
namespace EngineCore.GuiSystem;

/// <summary>What the player did in the match and earned for it, beside the chest of the video offer.</summary>
public class GuiViewPostCombatMyStatOLD : GuiViewShooterBase<GUIModelPostCombatScreenOLD>
{
    const float ChestHeight = 3000;

    [Inject]
    readonly ManagerLocalization _localization = null!;

    public Label LabelDamages { get; set; } = null!;
    public Label LabelFrags { get; set; } = null!;
    public Label LabelTaskTime { get; set; } = null!;
    public Label LabelRewardForDamage { get; set; } = null!;
    public Label LabelRewardForFrags { get; set; } = null!;
    public Label LabelRewardForTaskTime { get; set; } = null!;
    public Label LabelRewardForMatchComplete { get; set; } = null!;
    public Label LabelWinOrDefeat { get; set; } = null!;
    public Label LabelDeltaMMR { get; set; } = null!;
    public GuiViewVideoAdOffer VideoAdOffer { get; set; } = null!;
    public SceneObject WidgetVideoWatched { get; set; } = null!;
    public TextureImage ChestRewardImage { get; set; } = null!;

    protected override void CustomInit()
    {
        // The labels get their values only in Refresh, so the player's row, the reward and the
        // result must be in the model before OnUpdate is dispatched.
        SubscribeAggregator.ListenEvent(ViewModel.OnUpdate, (_, _) => Refresh());
        SubscribeAggregator.Follow(ViewModel.WatchVideoCompleted, isWatched => WidgetVideoWatched.Active = isWatched);
        ChestOfferCameraRender.Show(
            SubscribeAggregator,
            ViewModel.ManagerRenderTextures,
            ChestHeight,
            VideoAdOffer.Picture,
            ChestRewardImage
        );
        AddInnerView(VideoAdOffer, ViewModel.VideoAdOffer);
    }

    void Refresh()
    {
        var mine = ViewModel.MyCharacterPlayerItem;
        var reward = ViewModel.RewardModel;
        LabelDamages.Text = $"{mine.DealDamages}";
        LabelFrags.Text = $"{mine.FragCount}";
        LabelTaskTime.Text = ResultTemplates.GetTaskTime(mine, _localization);
        LabelRewardForDamage.Text = $"{reward.RewardForDamages}";
        LabelRewardForFrags.Text = $"{reward.RewardForFrags}";
        LabelRewardForTaskTime.Text = $"{reward.RewardForTaskTime}";
        LabelRewardForMatchComplete.Text = $"{reward.RewardMatchComplete}";
        LabelWinOrDefeat.Text = _localization.GetTranslate(ResultTemplates.GetTextKey(ViewModel.MatchResult));
        // The format has a section each for positive, negative and zero: 25 gives "+25", -12 gives
        // "-12" and 0 gives a bare "0".
        LabelDeltaMMR.Text = $"{reward.RewardMMR:+0;-0;0}";
        // Zero counts as good here, since only a loss takes the bad colour.
        LabelDeltaMMR.Color = reward.RewardMMR < 0 ? HouseStyle.Bad : HouseStyle.Good;
    }
}
