namespace Game.Client;

/// <summary>The preview window that the shop and the offers share. It has one listener at a time.</summary>
public class LogicControllerPreviewScreen(
    GUIManager guiManager,
    IDefinitionHolder definitions,
    ManagerLocalization localization,
    IManagerLogicController manager,
    IModelPlayerState player
) : LogicControllerBase
{
    readonly ControllerAggregator _parts = new();
    readonly OwnedDialog<GuiControllerShopItemPreview> _window = new();
    LogicControllerShopItemAggregator _aggregator = null!;
    LogicControllerShopInfoScreen _infoScreen = null!;
    PreviewListener? _listener;
    string _itemId = "";

    public void Setup(LogicControllerShopItemAggregator aggregator) => _aggregator = aggregator;

    public void Open(string itemId, PreviewListener listener)
    {
        Close();
        _listener = listener;
        _itemId = itemId;
        if (!_aggregator.TryGetPreviewInfo(itemId, out var preview))
        {
            Close();
            return;
        }
        var window = _window.Open(guiManager, GUIMap.ViewShopPreview, ShowDialogOptions.DefaultDialogOption);
        _window.Subscriptions.ListenEvent(window.IntentShowInfo, (_, _) => _infoScreen.Open(preview.infoItemIdKey));
        _window.Subscriptions.ListenEvent(window.IntentClose, (_, _) => Close());
        _window.Subscriptions.ListenEvent(window.IntentSelect, (_, _) => listener.HandlePurchase(itemId));
        Fill(window, preview);
        foreach (var info in preview.info)
            AddPart(window, info);
    }

    /// <summary>Closes the preview only if it is this listener's.</summary>
    public void Close(PreviewListener listener)
    {
        if (_listener == listener)
            Close();
    }

    public void Close()
    {
        var listener = _listener;
        _listener = null;
        _parts.Dispose();
        _window.Close();
        listener?.HandleClosed();
    }

    /// <summary>Locks the preview only if it is this listener's.</summary>
    public void SetHoverLock(PreviewListener listener, bool isLocked)
    {
        if (_listener == listener)
            _window.Current?.SetHoverLock(isLocked);
    }

    /// <summary>Closes the preview if its item is not among these. An item that is drawn again for the next day has a new end.</summary>
    public void Actualize(IEnumerable<ModelShopItem> items)
    {
        if (items.FirstOrDefault(item => item.id == _itemId) is { } timed)
            _window.Current?.SetTimer(true, player.TimeEndTimeToClient(timed.endTime));
        else
            Close();
    }

    protected override void CustomInit() => _infoScreen = ControllerAggregator.StartInnerController<LogicControllerShopInfoScreen>(manager);

    protected override void CustomUninit() => Close();

    void Fill(GuiControllerShopItemPreview window, ShopPreviewScreen preview)
    {
        window.SetMainInfo(_itemId);
        window.SetTitle(localization.GetTranslate(preview.titleKey));
        window.SetBackground(preview.customBackground?.Value);
        window.SetProfit(preview.profit > 0, preview.GetDiscount());
        window.SetInfoButton(preview.showInfo);
        window.SetPriceAnchor(preview.priceAnchor);
        if (definitions.TryGetDataTypedComponent<GradientStyle>(preview.borderGradient, out var border))
            window.SetGradient(border.startColor, border.endColor);
        if (player.TryGetShopItem(_itemId, out _))
        {
            Actualize(player.PlayerState.shopItems);
            _window.Subscriptions.ListenEvent(player.PlayerState.OnShopActualize, (_, _) => Actualize(player.PlayerState.shopItems));
        }
        if (_aggregator.TryGetPrice(_itemId, out var price, out var icon))
            window.SetPrice(price, icon);
        window.SetOldPrice(_aggregator.TryGetOldPrice(_itemId, out var oldPrice) && preview.profit > 0, oldPrice);
    }

    void AddPart(GuiControllerShopItemPreview window, ShopPreviewScreen.IScreenInfo? info)
    {
        var content = window.ElemDictionaryElems;
        switch (info)
        {
            case ShopPreviewScreen.CharacterRender character:
                _parts.StartInnerController<LogicControllerPreviewCharacter>(manager, part => part.Setup(content)).SetInfo(character);
                break;
            case ShopPreviewScreen.ItemSpriteAndText micro:
                _parts.StartInnerController<LogicControllerPreviewMicro>(manager, part => part.Setup(content)).SetInfo(_itemId, micro);
                break;
            case ShopPreviewScreen.ItemsViewList list:
                _parts
                    .StartInnerController<LogicControllerPreviewItemList>(manager, part => part.Setup(content))
                    .PreviewItemsSet(definitions.GetContent(list.itemList));
                break;
        }
    }
}
