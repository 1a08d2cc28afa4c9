/*
 * Feeds the screen of a dead player: callers push the seconds left and the killer's name into the
 * view model, and a click on the respawn button comes back as OnRespawnClick. The loadout selector
 * is an inner controller that exists once CustomInit has run.
 */
namespace EngineCore.GuiSystem;

public class GuiModelDieBattleScreen : GuiModelShooterBase
{
    /// <summary>Seconds until a respawn is allowed.</summary>
    public NotifierProperty<byte> CanSpawnTime { get; } = new();

    public NotifierProperty<string> Headline { get; } = new(value: "");
    public GameEvent<GameEventArgs> OnClickSpawn { get; } = new();
    public GuiModelSelectPresets ModelSelectPresets { get; } = new();
}

/// <summary>Shown while the player's character is dead.</summary>
public class GuiControllerDieBattleScreen : GuiControllerShooterBase<GuiModelDieBattleScreen>
{
    [Inject]
    readonly ManagerLocalization _localization = null!;

    public GameEvent<GameEventArgs> OnRespawnClick { get; } = new();

    public GuiControllerSelectPresets ControllerSelectPresets { get; private set; } = null!;

    /// <summary>
    /// Zero makes GuiViewDieBattleScreen swap the waiting plate for the respawn button. Nothing
    /// counts down here, so the caller sets each new value.
    /// </summary>
    public void SetRespawnTimer(byte seconds) => ViewModel.CanSpawnTime.Value = seconds;

    public void SetKiller(string nickname) => ViewModel.Headline.Value = _localization.GetTranslate("key_battle_killed_by", nickname);

    protected override void CustomInit()
    {
        // Stands until SetKiller replaces it. Only this headline is put in capitals, so a nickname
        // keeps its spelling.
        ViewModel.Headline.Value = _localization.GetTranslate("key_battle_you_died").ToUpperInvariant();
        SubscribeAggregator.Redispatch(ViewModel.OnClickSpawn, OnRespawnClick);
        ControllerSelectPresets = CreateInnerController<GuiControllerSelectPresets, GuiModelSelectPresets>(ViewModel.ModelSelectPresets);
    }
}
