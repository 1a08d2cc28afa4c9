/*
 * Feeds the screen before the fight: SetMode puts the mode's name and goal into the view model,
 * and a click on the start button comes back from the model as OnStartBattle. The loadout selector
 * is an inner controller over a nested part of the same model, so callers can fill it through
 * ControllerSelectPresets once CustomInit has run.
 */
namespace EngineCore.GuiSystem;

public class GuiModelBeginBattleScreen : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> OnClickStartBattle { get; } = new();
    public NotifierProperty<string> ModeName { get; } = new(value: "");
    public NotifierProperty<string> ModeGoal { get; } = new(value: "");
    public GuiModelSelectPresets ModelSelectPresets { get; } = new();
}

/// <summary>Shown before the player enters the fight.</summary>
public class GuiControllerBeginBattleScreen : GuiControllerShooterBase<GuiModelBeginBattleScreen>
{
    [Inject]
    readonly ManagerLocalization _localization = null!;

    public GameEvent<GameEventArgs> OnStartBattle { get; } = new();

    public GuiControllerSelectPresets ControllerSelectPresets { get; private set; } = null!;

    /// <summary>Names the mode and its goal, by the text key of the name.</summary>
    public void SetMode(string key)
    {
        ViewModel.ModeName.Value = _localization.GetTranslate(key).ToUpperInvariant();
        // For the key "key_x" the name comes from key_x and the goal from key_x_goal, so a mode
        // needs both texts.
        ViewModel.ModeGoal.Value = _localization.GetTranslate(key + "_goal");
    }

    protected override void CustomInit()
    {
        SubscribeAggregator.Redispatch(ViewModel.OnClickStartBattle, OnStartBattle);
        ControllerSelectPresets = CreateInnerController<GuiControllerSelectPresets, GuiModelSelectPresets>(ViewModel.ModelSelectPresets);
    }
}
