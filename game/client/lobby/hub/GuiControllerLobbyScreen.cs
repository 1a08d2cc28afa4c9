/*
 * Composes the hub from inner controllers for the offer, the shop button, the battle button and
 * the top panel. Their intents for battle, back, settings and menu are passed on as the screen's
 * own, while the offer and the shop widget are exposed for direct use. The setters write to the
 * model or the top panel.
 */
using Game.Client;

namespace Client;

/// <summary>The lobby's main screen. It only turns clicks into intents and shows what it is given.</summary>
public class GuiControllerLobbyScreen : GuiControllerShooterBase<GuiModelLobbyScreen>
{
    /// <summary>
    /// Set in CustomInit, so SetTopPanelItems must not be called earlier.
    /// </summary>
    GuiControllerTopPanel _controllerTopPanel = null!;

    public GameEvent<GameEventArgs> IntentOpenMenu { get; } = new();
    public GameEvent<GameEventArgs> IntentStartMatchMaking { get; } = new();
    public GameEvent<GameEventArgs> IntentGoToBack { get; } = new();
    public GameEvent<GameEventArgs> IntentOpenSettings { get; } = new();

    public GuiControllerPurchaseOffer PurchaseOffer { get; private set; } = null!;
    public GuiControllerLobbyShopWidget ShopWidget { get; private set; } = null!;

    public void SetPlayerID(int id) => ViewModel.PlayerID.Value = $"{id}";

    public void SetRatingValue(string? rating) => ViewModel.Rating.Value = rating ?? "";

    public void SetTopPanelItems(List<ModelItem> items) => _controllerTopPanel.SetupItems(items);

    protected override void CustomInit()
    {
        // Each inner controller works on a part of the screen's own model, the same part that the
        // view gives to its matching inner view.
        PurchaseOffer = CreateInnerController<GuiControllerPurchaseOffer, GuiModelPurchaseOffer>(ViewModel.CurrentOffer);

        ShopWidget = CreateInnerController<GuiControllerLobbyShopWidget, ModelsComponentContainer>(ViewModel.ShopWidget);
        var buttons = CreateInnerController<GuiControllerLobbyButtons, ModelsComponentContainer>(ViewModel.ScreenMain);
        SubscribeAggregator.Redispatch(buttons.IntentGoToBattle, IntentStartMatchMaking);
        _controllerTopPanel = CreateInnerController<GuiControllerTopPanel, GuiModelTopPanel>(ViewModel.ModelTopPanel);
        SubscribeAggregator.Redispatch(_controllerTopPanel.IntentGoToBack, IntentGoToBack);
        SubscribeAggregator.Redispatch(_controllerTopPanel.IntentOpenSettings, IntentOpenSettings);
        SubscribeAggregator.Redispatch(_controllerTopPanel.PlayerInfoBar.IntentOpenMenu, IntentOpenMenu);
    }
}
