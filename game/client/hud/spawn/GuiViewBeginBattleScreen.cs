using Engine;
using EngineCore.Aggregators;

namespace EngineCore.GuiSystem;

public class GuiViewBeginBattleScreen : GuiViewShooterBase<GuiModelBeginBattleScreen>
{
    public Button ButtonStartBattle { get; set; } = null!;
    public GuiViewSelectPresets ViewSelectPresets { get; set; } = null!;

    protected override void CustomInit()
    {
        AddInnerView(ViewSelectPresets, ViewModel.ModelSelectPresets);
        SubscribeAggregator.Raise(ButtonStartBattle, ViewModel.OnClickStartBattle);
    }
}
