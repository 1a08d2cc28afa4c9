namespace Game.Client;

/// <summary>Fills a tile from its item's definition. It works on one tile at a time: every use begins with <see cref="SetContent"/>.</summary>
public class ShopItemBuilder(
    INotificationChecker badges,
    IModelPlayerState player,
    IDefinitionHolder definitions,
    ManagerLocalization localization
)
{
    ModelShopItem _model = null!;
    GuiControllerShopElem _elem = null!;

    public static string GetBadgeText(int count) => count < 2 ? "!" : $"{count}";

    public ShopItemBuilder SetContent(ModelShopItem model, GuiControllerShopElem elem)
    {
        _model = model;
        _elem = elem;
        elem.SetInfo(model.id);
        return this;
    }

    public void SetupElemShowcase()
    {
        var showcase = definitions.RequireComponent<ItemShowcase>(_model.id);
        _elem.SetContentMain(showcase.contentType == ItemShowcase.ContentType.Item);
        _elem.SetTitle(localization.GetTranslate(showcase.nameKey));
        _elem.SetNotAvailable(_model.isPurchased.Value);
        if (showcase.showItemsCount)
        {
            var count = definitions.GetContent(_model.id).FirstOrDefault()?.itemCount ?? -1;
            _elem.SetWidgetCount(count > 0, $"x{count}");
        }
        _elem.SetIcon(showcase.uiSprite?.Value, showcase.spriteSize == ItemShowcase.SpriteSize.Full ? IconType.Offer : IconType.Normal);
        if (showcase.showTimer && _model.endTime != long.MaxValue)
            _elem.SetTimeLeft(player.TimeEndTimeToClient(_model.endTime));
    }

    /// <summary>The default serves an item without a style, and one whose link leads to none.</summary>
    public void SetupElemStyle(SimpleStyle? defaultStyle)
    {
        var style = FindStyle(_model.id) ?? defaultStyle;
        if (style?.type == TypeStyle.Link)
            style = FindStyle(style.shopItemStyle) ?? defaultStyle;
        if (style is not null)
            _elem.SetStyle(style);
    }

    public void UpdateNotificator(bool instantly) => SetNotificator(badges.GetCount(_model.id), instantly);

    /// <summary>Shows how much of a currency the player has as the tile's badge.</summary>
    public void SetupNotificator(string priceDefinitionId) =>
        SetNotificator(player.PlayerState.FindItem(priceDefinitionId)?.count.Value ?? 0, instantly: false);

    void SetNotificator(int count, bool instantly)
    {
        _elem.SetNotificator(count);
        _elem.SetNotificationText(count > 0 ? GetBadgeText(count) : "");
        _elem.SetNotification(count > 0, instantly);
    }

    SimpleStyle? FindStyle(string id) => definitions.TryGetDataTypedComponent<SimpleStyle>(id, out var style) ? style : null;
}
