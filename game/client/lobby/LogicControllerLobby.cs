/*
 * Builds the hub screen and wires the controllers around it: dialogs, shop, armory, rating and
 * character. Intents from the screen or from one controller open another through handlers here, so
 * the controllers meet directly only where Setup passes one to the next. CustomInit depends on its
 * order: the screen comes first, then the armory, which the shop listens to, then the shop and the
 * character. CustomUninit closes the screen and resets the scene's camera.
 */
using Game.Client;
using Game.Core.Shared;

namespace Client;

/// <summary>Owns the hub screen and all of its controllers, which are built anew at each entry into the lobby state.</summary>
public class LogicControllerLobby(
    IDefinitionHolder definitions,
    GUIManager guiManager,
    IModelPlayerState player,
    IManagerLogicController controllers,
    AnalyticsLobby analytics,
    World world,
    IManagerSharedLogicClient sharedLogic
) : LogicControllerBase, IComponentRequestHandler
{
    GuiControllerLobbyScreen? _lobbyScreen;
    LogicControllerArmory _armory = null!;
    LogicControllerLobbyCharacter _lobbyCharacter = null!;

    public GameEvent<GameEventArgs> IntentStartMatchMaking { get; } = new();

    public bool Handle(IComponentRequest request) => _lobbyScreen?.Handle(request) ?? false;

    protected override void CustomInit()
    {
        var screen = guiManager.CreateDialog<GuiControllerLobbyScreen>(GUIMap.ViewLobbyScreen, ShowDialogOptions.DefaultScreenOption);
        _lobbyScreen = screen;
        SubscribeAggregator.Redispatch(screen.IntentStartMatchMaking, IntentStartMatchMaking);
        ShowTopBar();
        SubscribeAggregator.ListenEvent(player.PlayerState.inventory.OnAddItem, (_, _) => ShowTopBar());

        var nickName = Create<LogicControllerNickNameChange>();
        var rateUs = Create<LogicControllerRateUs>();
        var settings = Create<LogicControllerSettings>();
        SubscribeAggregator.ListenEvent(screen.IntentOpenMenu, (_, _) => nickName.OpenDialog());
        SubscribeAggregator.ListenEvent(screen.IntentOpenSettings, (_, _) => settings.OpenSettings(ShowDialogOptions.DefaultDialogOption));

        var shopWidget = Create<LogicControllerShopWidget>();
        shopWidget.Setup(screen.ShopWidget);

        _armory = Create<LogicControllerArmory>();
        SubscribeAggregator.ListenEvent(_armory.IntentExit, HandleArmoryClose);
        _armory.Initialize();

        // Needs _armory, whose IntentFindItem opens the shop, and comes before
        // shopWidget.Initialize, so that the widget's open intent already has its listener.
        StartShop(screen, shopWidget);

        shopWidget.Initialize();
        settings.Initialize();
        nickName.Initialize();
        rateUs.Initialize();

        screen.SetPlayerID(player.PlayerState.playerId);
        Create<LogicControllerRating>().SetContent(screen).Initialize();

        _lobbyCharacter = Create<LogicControllerLobbyCharacter>();
        SubscribeAggregator.ListenEvent(_lobbyCharacter.IntentPresetSlotSelect, HandleLobbySlotSelect);
        _lobbyCharacter.Initialize();

        // Sent last, when the screen and its controllers are in place.
        sharedLogic.ExecuteCommand<CmdClientEnterLobby>(new SharedArgsMessage());
    }

    protected override void CustomUninit()
    {
        // The camera belongs to the scene's definition and not to this controller, so its target
        // is let go here. Without a definition or a camera there is nothing to reset.
        if (definitions.TryGetTypedDefinition<DefinitionSceneLobby>(DefinitionSceneLobby.Id, out var scene))
            scene.characterViewCamera?.Target = null;
        _lobbyScreen?.Close();
        _lobbyScreen = null;
    }

    void ShowTopBar() => _lobbyScreen!.SetTopPanelItems(player.GetTopBarItems(definitions));

    void StartShop(GuiControllerLobbyScreen screen, LogicControllerShopWidget shopWidget)
    {
        // Started in the order of need: the aggregator of purchases goes into four of the
        // controllers below, and the purchased preview takes the preview screen as well.
        var purchases = Start<LogicControllerShopItemAggregator>();
        var previewScreen = Start<LogicControllerPreviewScreen>(preview => preview.Setup(purchases));
        var purchasedPreview = Start<LogicControllerPurchasedPreview>(preview => preview.Setup(previewScreen, purchases));
        var shop = Start<LogicControllerShopNew>(shop => shop.Setup(previewScreen, purchases));
        SubscribeAggregator.ListenEvent(shop.IntentExit, (_, _) => shop.Close());
        SubscribeAggregator.ListenEvent(shopWidget.IntentShopOpen, (_, _) => shop.Open());
        SubscribeAggregator.ListenEvent(
            _armory.IntentFindItem,
            (_, _) =>
            {
                world.Host.Console.Info("HandleFindItem");
                shop.Open();
            }
        );
        Start<LogicControllerNotificationHandler>(handler => handler.Setup(purchasedPreview));
        Start<LogicControllerShopItemWidget>(widget => widget.Setup(purchasedPreview, screen.PurchaseOffer));
        Start<LogicControllerOpenBoxWatchDog>(watchDog => watchDog.Setup(purchases));
    }

    T Start<T>(Action<T>? setUp = null)
        where T : class, ILogicController => ControllerAggregator.StartInnerController(controllers, setUp);

    /// <summary>
    /// Any slot leads to the same armory, and the slot number in args is not used. The armory is
    /// closed first, in case it is already open.
    /// </summary>
    void HandleLobbySlotSelect(object sender, GameEventSimpleArg<ushort> args)
    {
        analytics.LobbyClickToArmoryButton();
        _armory.Close();
        _armory.OpenArmory();
    }

    /// <summary>
    /// The presets may have changed in the armory, so the slot bar is filled again. _lobbyCharacter
    /// is set only near the end of CustomInit, so IntentExit must not come before that.
    /// </summary>
    void HandleArmoryClose(object sender, GameEventArgs args)
    {
        _armory.Close();
        _lobbyCharacter.FillPresetSlotBar();
    }

    T Create<T>()
        where T : class, ILogicController => ControllerAggregator.CreateInnerController<T>(controllers);
}
