using Core.EventSystem;
using EngineCore.Aggregators;
using EngineCore.NotifierTypes;
using Game.Core;

namespace EngineCore.GuiSystem;

public class GuiModelDieBattleScreen : GuiModelShooterBase
{
    /// <summary>Seconds until a respawn is allowed.</summary>
    public NotifierProperty<byte> CanSpawnTime { get; } = new();

    public GameEvent<GameEventArgs> OnClickSpawn { get; } = new();
    public GuiModelSelectPresets ModelSelectPresets { get; } = new();
}

/// <summary>Shown while the player's character is dead.</summary>
public class GuiControllerDieBattleScreen : GuiControllerShooterBase<GuiModelDieBattleScreen>
{
    public GameEvent<GameEventArgs> OnRespawnClick { get; } = new();

    public GuiControllerSelectPresets ControllerSelectPresets { get; private set; } = null!;

    public void SetRespawnTimer(byte seconds) => ViewModel.CanSpawnTime.Value = seconds;

    protected override void CustomInit()
    {
        SubscribeAggregator.Redispatch(ViewModel.OnClickSpawn, OnRespawnClick);
        ControllerSelectPresets = CreateInnerController<GuiControllerSelectPresets, GuiModelSelectPresets>(ViewModel.ModelSelectPresets);
    }
}
