namespace EngineCore.GuiSystem;

/// <summary>The menu button, which is there for as long as the game scene is.</summary>
public class GuiControllerGameScreenCommon : GuiControllerShooterBase<GuiModelGameScreenCommon>
{
    public GameEvent<GameEventArgs> OnClickMenu { get; } = new();

    protected override void CustomInit() => SubscribeAggregator.Redispatch(ViewModel.OnClickButtonMenu, OnClickMenu);
}
