using Core.EventSystem;
using EngineCore.Aggregators;
using Game.Core;

namespace EngineCore.GuiSystem;

public class GuiModelBeginBattleScreen : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> OnClickStartBattle { get; } = new();
    public GuiModelSelectPresets ModelSelectPresets { get; } = new();
}

/// <summary>Shown before the player enters the fight.</summary>
public class GuiControllerBeginBattleScreen : GuiControllerShooterBase<GuiModelBeginBattleScreen>
{
    public GameEvent<GameEventArgs> OnStartBattle { get; } = new();

    public GuiControllerSelectPresets ControllerSelectPresets { get; private set; } = null!;

    protected override void CustomInit()
    {
        SubscribeAggregator.Redispatch(ViewModel.OnClickStartBattle, OnStartBattle);
        ControllerSelectPresets = CreateInnerController<GuiControllerSelectPresets, GuiModelSelectPresets>(ViewModel.ModelSelectPresets);
    }
}
