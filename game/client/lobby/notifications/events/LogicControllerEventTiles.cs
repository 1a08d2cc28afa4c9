using Client;

namespace ApplicationSystems;

/// <summary>The tile event in the lobby. The lobby does not create it, so the event has no entry there.</summary>
public class LogicControllerEventTiles(IManagerLogicController manager) : LogicControllerBase
{
    GuiControllerLobbyScreen? _lobbyScreen;

    public LogicControllerEventTilesWidget Widget { get; private set; } = null!;
    public LogicControllerEventTilesWindow Window { get; private set; } = null!;

    public void SetScreen(GuiControllerLobbyScreen lobbyScreen) => _lobbyScreen = lobbyScreen;

    protected override void CustomInit()
    {
        Widget = ControllerAggregator.StartInnerController<LogicControllerEventTilesWidget>(
            manager,
            widget => widget.LobbyScreen = _lobbyScreen
        );
        Window = ControllerAggregator.StartInnerController<LogicControllerEventTilesWindow>(manager);
    }
}
