/*
 * Advertises one random offer at a time out of the player's shop items. A timer chooses anew at
 * intervals, and list events force a choice when the shown offer goes away or when an item arrives
 * while none is shown. Each choice passes through Choose, which sets _shownId, and Show then fills
 * the widget. Setup must run before CustomInit, which subscribes to the widget.
 */
namespace Game.Client;

/// <summary>Chooses which of the player's offers the hub advertises, and opens it at a click.</summary>
public class LogicControllerShopItemWidget(
    IAnalyticsPurchase analytics,
    IModelPlayerState player,
    IDefinitionHolder definitions,
    World world
) : LogicControllerBase
{
    /// <summary>
    /// The first timed choice comes 5 seconds after the start and later ones every 60.
    /// </summary>
    const int FirstChoiceSeconds = 5;
    const int RotationSeconds = 60;

    LogicControllerPurchasedPreview _purchasedPreview = null!;
    GuiControllerPurchaseOffer _widget = null!;
    /// <summary>
    /// Empty means that no offer is shown, which is the condition under which new items trigger a
    /// choice.
    /// </summary>
    string _shownId = "";

    public void Setup(LogicControllerPurchasedPreview purchasedPreview, GuiControllerPurchaseOffer widget)
    {
        _purchasedPreview = purchasedPreview;
        _widget = widget;
    }

    protected override void CustomInit()
    {
        var items = player.PlayerState.shopItems;
        SubscribeAggregator.ListenEvent(items.OnRemoveItem, (_, args) => ChooseIf(args.Value.id == _shownId));
        // While an offer is shown, additions do not replace it; they join the draw at the next
        // choice.
        SubscribeAggregator.ListenEvent(items.OnAddRange, (_, _) => ChooseIf(_shownId.Length == 0));
        SubscribeAggregator.ListenEvent(items.OnAddItem, (_, _) => ChooseIf(_shownId.Length == 0));
        // The id is read at the moment of the click, so it is that of the offer then on display.
        SubscribeAggregator.ListenEvent(_widget.OnClickPurchase, (_, _) => OpenOffer(_shownId));
        ProcessAggregator!.RegisterIEnumerateProcessor(Rotate());
    }

    IEnumerator Rotate()
    {
        for (var seconds = FirstChoiceSeconds; ; seconds = RotationSeconds)
        {
            yield return new CoroutineSystemWaitForSeconds(seconds);
            Choose();
        }
    }

    void ChooseIf(bool isDue)
    {
        if (isDue)
            Choose();
    }

    void Choose()
    {
        // An item qualifies if its definition has a preview screen with addOfferNotify set.
        var offers = player.PlayerState.shopItems.FindAll(item =>
            definitions.TryGetDataTypedComponent<ShopPreviewScreen>(item.id, out var preview) && preview.addOfferNotify
        );
        // Reset before the draw, so that it stays empty when nothing qualifies and the next added
        // item leads to a new choice.
        _shownId = "";
        _widget.ChangeEnabled(offers.Count > 0);
        // The draw does not exclude the previous offer, so the same one can come up again.
        if (offers.Count > 0)
            Show(offers[world.Host.Random.Int(0, offers.Count)]);
    }

    void Show(ModelShopItem offer)
    {
        _shownId = offer.id;
        // Without this the new offer's items would be appended to those of the previous one.
        _widget.RemoveAllItems();
        _widget.SetOfferEndData(player.TimeEndTimeToClient(offer.endTime));
        foreach (var item in definitions.GetContent(offer.id))
            _widget.AddItem(item.itemId);
        // The component is sure to exist, since Choose has already filtered on it.
        var preview = definitions.RequireComponent<ShopPreviewScreen>(offer.id);
        _widget.SetOfferName(preview.titleKey);
        _widget.SetProfit(preview.GetDiscount());
    }

    void OpenOffer(string itemId)
    {
        _purchasedPreview.OpenPreview(itemId, null);
        analytics.SendOpenOfferWindow(itemId, "widget");
    }
}
