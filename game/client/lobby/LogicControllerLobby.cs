using App;
using ApplicationSystems.DataModels;
using Core.EventSystem;
using EngineCore.Aggregators;
using EngineCore.GuiSystem;
using Game.Client;
using Game.Core.Shared;
using Game.Definitions;

namespace Client;

/// <summary>Owns the hub screen and every controller that hangs off it. All of them are built anew at each entry into the lobby state.</summary>
public class LogicControllerLobby(
    IDefinitionHolder definitions,
    GUIManager guiManager,
    IModelPlayerState player,
    IManagerLogicController controllers,
    IManagerSharedLogicClient sharedLogic
) : LogicControllerBase, IComponentRequestHandler
{
    GuiControllerLobbyScreen? _lobbyScreen;

    public GameEvent<GameEventArgs> IntentStartMatchMaking { get; } = new();

    public bool Handle(IComponentRequest request) => _lobbyScreen?.Handle(request) ?? false;

    protected override void CustomInit()
    {
        var screen = guiManager.CreateDialog<GuiControllerLobbyScreen, GuiViewLobbyScreen, GuiModelLobbyScreen>(
            GUIMap.ViewLobbyScreen,
            ShowDialogOptions.DefaultScreenOption
        );
        _lobbyScreen = screen;
        SubscribeAggregator.Redispatch(screen.IntentStartMatchMaking, IntentStartMatchMaking);
        screen.SetTopPanelItems(player.GetTopBarItems(definitions));

        // To come: create the nickname (screen.IntentOpenMenu), rate-us and settings (screen.IntentOpenSettings) controllers.

        var shopWidget = Create<LogicControllerShopWidget>();
        shopWidget.Setup(screen.ShopWidget);

        // To come: the armory.

        // To come: the purchase chain, the preview screen, the purchased preview and the shop.

        // To come: the notification handler.

        // To come: the offer widget's controller.

        // To come: the open-box watchdog.

        shopWidget.Initialize();

        // To come: initialise settings, nickname and rate-us.

        screen.SetPlayerID(player.PlayerState.playerId);
        Create<LogicControllerRating>().SetContent(screen).Initialize();

        // To come: the lobby character with its preset slots.

        sharedLogic.ExecuteCommand<CmdClientEnterLobby>(new SharedArgsMessage());
    }

    protected override void CustomUninit()
    {
        if (definitions.TryGetTypedDefinition<DefinitionSceneLobby>(DefinitionSceneLobby.Id, out var scene))
            scene.characterViewCamera?.Target = null;
        _lobbyScreen?.Close();
        _lobbyScreen = null;
    }

    T Create<T>()
        where T : class, ILogicController => ControllerAggregator.CreateInnerController<T>(controllers);
}
