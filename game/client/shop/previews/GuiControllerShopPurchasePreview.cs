namespace Game.Client;

/// <summary>A compact confirmation of a purchase. The lobby does not use it.</summary>
public class GuiControllerShopPurchasePreview : GuiControllerElem
{
    public static readonly ViewDescription View = new("GUI/Shop/GuiViewShopPurchasePreview");

    string? _itemId;

    public static class Keys
    {
        public const string Title = "itemTitle";
        public const string Icon = "itemIcon";
        public const string PriceIcon = "priceIcon";
        public const string PriceText = "priceText";
        public const string InfoActive = "infoBtnActive";
        public const string Lock = "Shop_Preview_Lock";
        public const string Close = "closeButton";
        public const string Info = "infoButton";
        public const string Select = "selectButton";
    }

    public GameEvent<GameEventArgs> IntentClose { get; } = new();
    public GameEvent<GameEventSimpleArg<string?>> IntentShowInfo { get; } = new();
    public GameEvent<GameEventSimpleArg<string?>> IntentSelect { get; } = new();

    public void SetMainInfo(string itemId) => _itemId = itemId;

    public void SetItem(string title, Sprite? icon)
    {
        SetTextComponent(Keys.Title, title);
        SetImageComponent(Keys.Icon, icon);
    }

    public void SetPrice(string text, Sprite? icon)
    {
        SetTextComponent(Keys.PriceText, text);
        SetImageComponent(Keys.PriceIcon, icon);
    }

    public void SetInfoButtonState(bool isActive) => SetBoolComponent(Keys.InfoActive, isActive);

    public void SetHoverLock(bool isLocked) => SetBoolComponent(Keys.Lock, isLocked);

    protected override void CustomInit()
    {
        ComponentContainer.AddText(Keys.Title);
        ComponentContainer.AddPicture(Keys.Icon);
        ComponentContainer.AddPicture(Keys.PriceIcon);
        ComponentContainer.AddText(Keys.PriceText);
        ComponentContainer.AddFlag(Keys.InfoActive);
        ComponentContainer.AddFlag(Keys.Lock);
        ComponentContainer.AddClick(Keys.Close, () => IntentClose.Dispatch(this, GameEventArgs.Empty));
        ComponentContainer.AddClick(Keys.Info, () => IntentShowInfo.Dispatch(this, new(_itemId)));
        ComponentContainer.AddClick(Keys.Select, () => IntentSelect.Dispatch(this, new(_itemId)));
    }
}
