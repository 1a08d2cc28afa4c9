/*
 * Ties the controls of the begin screen to its view model: the labels follow the mode's name and
 * goal, and the button raises the start click. The selector is an inner view over the nested
 * selector model.
 */
namespace EngineCore.GuiSystem;

public class GuiViewBeginBattleScreen : GuiViewShooterBase<GuiModelBeginBattleScreen>
{
    public Button ButtonStartBattle { get; set; } = null!;
    public Label ModeName { get; set; } = null!;
    public Label ModeGoal { get; set; } = null!;
    public GuiViewSelectPresets ViewSelectPresets { get; set; } = null!;

    protected override void CustomInit()
    {
        AddInnerView(ViewSelectPresets, ViewModel.ModelSelectPresets);
        SubscribeAggregator.Follow(ViewModel.ModeName, text => ModeName.Text = text);
        SubscribeAggregator.Follow(ViewModel.ModeGoal, text => ModeGoal.Text = text);
        SubscribeAggregator.Raise(ButtonStartBattle, ViewModel.OnClickStartBattle);
    }
}
