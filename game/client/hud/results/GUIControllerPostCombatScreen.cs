namespace EngineCore.GuiSystem;

/// <summary>The team lists and the result, without rewards.</summary>
public class GUIControllerPostCombatScreen : GUIControllerPostCombatBase<GUIModelPostCombatScreen>
{
    public GameEvent<GameEventArgs> OnClickNext { get; } = new();

    protected override void CustomInit()
    {
        base.CustomInit();
        SubscribeAggregator.Redispatch(ViewModel.OnClickNext, OnClickNext);
    }
}
