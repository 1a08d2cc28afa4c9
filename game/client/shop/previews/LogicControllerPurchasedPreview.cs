namespace Game.Client;

/// <summary>Previews and sells an offer outside the shop, for the hub's widget and the offer popups.</summary>
public class LogicControllerPurchasedPreview(ManagerGuiToast toasts) : LogicControllerBase
{
    LogicControllerPreviewScreen _previewScreen = null!;
    LogicControllerShopItemAggregator _aggregator = null!;
    PurchaseQueue _purchases = null!;
    PreviewListener _buyer = null!;

    public void Setup(LogicControllerPreviewScreen previewScreen, LogicControllerShopItemAggregator aggregator)
    {
        _previewScreen = previewScreen;
        _aggregator = aggregator;
    }

    /// <param name="close">Called once when the preview ends, for whatever reason.</param>
    public void OpenPreview(string itemId, Action? close)
    {
        PreviewListener listener = null!;
        listener = new(id => Purchase(id, listener), close);
        _previewScreen.Open(itemId, listener);
    }

    protected override void CustomInit() =>
        _purchases = new(ProcessAggregator!, _aggregator, isLocked => _previewScreen.SetHoverLock(_buyer, isLocked));

    void Purchase(string itemId, PreviewListener listener)
    {
        if (!_purchases.IsWorking)
            _buyer = listener;
        _purchases.Start(
            itemId,
            locksAtOnce: true,
            result =>
            {
                _previewScreen.Close(listener);
                toasts.ReportFailure(result);
            }
        );
    }
}
