using Client;

namespace ApplicationSystems;

/// <summary>Follows whether the tile event is active. The hub shows nothing for it.</summary>
public class LogicControllerEventTilesWidget(IModelPlayerState player) : LogicControllerBase
{
    public GameEvent<GameEventArgs> IntentOpenWindow { get; } = new();
    public GuiControllerLobbyScreen? LobbyScreen { get; set; }
    public bool IsEventActive { get; private set; }

    protected override void CustomInit() =>
        SubscribeAggregator.Follow(player.PlayerState.ModelEventTiles.eventIsActive, isActive => IsEventActive = isActive);
}
