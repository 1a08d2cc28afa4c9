/*
 * Holds the state that one shop tile shows, as components stored under the strings in Keys, and
 * reports its clicks. CustomInit registers the components; after that ShopItemBuilder fills them
 * through the setters. The view in ShopTileTemplates binds to the same keys, so the two meet only
 * through those strings. SetInfo gives the tile its item id, which later clicks carry.
 */
namespace Game.Client;

/// <summary>
/// Each value has a picture slot of its own. A new value needs a key, a registration in CustomInit,
/// an arm in SetIcon and a picture in the view.
/// </summary>
public enum IconType
{
    Normal = 0,
    Weapon = 1,
    Skin = 2,
    Offer = 3,
}

/// <summary>The tile of one shop item.</summary>
public class GuiControllerShopElem : GuiControllerElem
{
    string _itemId = "";
    GuiControllerDateComponent _timer = null!;
    GuiControllerDateComponent _priceTimer = null!;
    GuiControllerComponentNotificator _notificator = null!;
    GuiControllerComponentContextSelections _selections = null!;

    public static class Keys
    {
        public const string Title = "title";
        public const string Icon = "icon";
        public const string IconSkin = "iconSkin";
        public const string IconWeapon = "iconWeapon";
        public const string IconOffer = "iconOffer";
        public const string TitleColor = "titleTextColor";
        public const string BackColor = "backColor";
        public const string BackGlowColor = "backGlowColor";
        public const string PriceText = "priceText";
        public const string PriceIcon = "priceIcon";
        public const string HoverLocker = "howerLocker";
        public const string IsTimeLimit = "isTimeLimit";
        public const string NotAvailable = "notAvailable";
        public const string BannerText = "bannerText";
        public const string CountView = "countView";
        public const string CountText = "countText";
        public const string OldPrice = "oldPrice";
        public const string OldPriceText = "oldPriceText";
        public const string NotificatorText = "notificatorText";
        public const string Notificator = "notificator";
        public const string PriceButton = "priceBtn";
        public const string PriceButtonBack = "priceBtnBack";
        public const string PriceTimer = "priceTimer";
        public const string LeftPadding = "leftPadding";
        public const string SimplePreview = "simplePreview";
        public const string Content = "content";
        public const string TimeLeft = "timeLeft";
        public const string PriceTimeText = "priceTimeText";
        public const string Notification = "Notification";
        public const string Button = "button";
        public const string ContextSelection = "ContextSelection";
    }

    /// <summary>Carries the item's id at each click.</summary>
    public GameEvent<GameEventSimpleArg<string>> IntentShowInfo { get; } = new();

    public GuiControllerComponentDictionaryElems ContentItemsPreviewDictionary { get; private set; } = null!;

    /// <summary>
    /// Needs CustomInit to have run, because the redirect leads to the selections component made
    /// there. The name of the redirect contains the item id: for an item "a" it is
    /// Shop_MainaContextSelection.
    /// </summary>
    public void SetInfo(string itemId)
    {
        _itemId = itemId;
        AddRequestRedirect($"Shop_Main{itemId}{Keys.ContextSelection}", _selections);
    }

    /// <summary>
    /// Writes the sprite into the one slot that the type selects and leaves the other three as they
    /// are. ShopItemBuilder passes Offer for a full-size sprite and Normal otherwise; a value
    /// outside the enum throws.
    /// </summary>
    public void SetIcon(Sprite? sprite, IconType type) =>
        SetImageComponent(
            type switch
            {
                IconType.Normal => Keys.Icon,
                IconType.Weapon => Keys.IconWeapon,
                IconType.Skin => Keys.IconSkin,
                IconType.Offer => Keys.IconOffer,
                _ => throw new ArgumentOutOfRangeException(nameof(type)),
            },
            sprite
        );

    public void SetTitle(string text) => SetTextComponent(Keys.Title, text);

    public void SetPrice(string text, Sprite? sprite)
    {
        SetTextComponent(Keys.PriceText, text);
        SetImageComponent(Keys.PriceIcon, sprite);
    }

    public void SetOldPrice(bool enable, string text) => SetFlaggedText(Keys.OldPrice, enable, Keys.OldPriceText, text);

    public void SetWidgetCount(bool enable, string text) => SetFlaggedText(Keys.CountView, enable, Keys.CountText, text);

    /// <summary>
    /// The text comes from GetBadgeText: 5 gives "5" and 1 gives "!". A count of 0 also writes "!",
    /// but the flag is then false.
    /// </summary>
    public void SetNotificator(int count) =>
        SetFlaggedText(Keys.Notificator, count > 0, Keys.NotificatorText, ShopItemBuilder.GetBadgeText(count));

    public void SetLock(bool isLocked) => SetBoolComponent(Keys.HoverLocker, isLocked);

    public void SetNotAvailable(bool isUnavailable) => SetBoolComponent(Keys.NotAvailable, isUnavailable);

    /// <summary>True shows one picture, false the grid of the item's content.</summary>
    public void SetContentMain(bool isSimple) => SetBoolComponent(Keys.SimplePreview, isSimple);

    public void SetLeftPadding(bool isPadded) => SetBoolComponent(Keys.LeftPadding, isPadded);

    public void SetStyle(SimpleStyle style)
    {
        SetColorComponent(Keys.TitleColor, style.titleText);
        SetColorComponent(Keys.BackColor, style.backColor);
        SetColorComponent(Keys.BackGlowColor, style.backGlowColor);
    }

    public void SetButtonStyle(SimpleStyle style)
    {
        SetColorComponent(Keys.PriceButton, style.backColor);
        SetColorComponent(Keys.PriceButtonBack, style.backGlowColor);
    }

    public void SetNotification(bool enable, bool instantly) => _notificator.SetEnable(enable, instantly);

    public void SetNotificationText(string text) => _notificator.SetText(text);

    /// <summary>
    /// The time is written before the flag is raised, so the countdown has its value when it
    /// appears. Nothing here lowers the flag again, so call this only for an item that ends;
    /// ShopItemBuilder skips an endTime of long.MaxValue.
    /// </summary>
    public void SetTimeLeft(DateTime endTime)
    {
        _timer.Value = endTime;
        SetBoolComponent(Keys.IsTimeLimit, true);
    }

    public void SetPriceTimer(DateTime endTime)
    {
        _priceTimer.Value = endTime;
        SetBoolComponent(Keys.PriceTimer, true);
    }

    /// <summary>
    /// Creates what the setters write to, so it has to run before them. A new key belongs in the
    /// list of its kind: text, picture, colour or flag. The component fields stay null until this
    /// has run.
    /// </summary>
    protected override void CustomInit()
    {
        foreach (
            var key in (string[])[Keys.Title, Keys.PriceText, Keys.BannerText, Keys.CountText, Keys.OldPriceText, Keys.NotificatorText]
        )
            ComponentContainer.AddText(key);
        foreach (var key in (string[])[Keys.Icon, Keys.IconSkin, Keys.IconWeapon, Keys.IconOffer, Keys.PriceIcon])
            ComponentContainer.AddPicture(key);
        foreach (var key in (string[])[Keys.TitleColor, Keys.BackColor, Keys.BackGlowColor, Keys.PriceButton, Keys.PriceButtonBack])
            ComponentContainer.AddColor(key);
        foreach (var key in (string[])[Keys.HoverLocker, Keys.IsTimeLimit, Keys.NotAvailable, Keys.CountView, Keys.OldPrice])
            ComponentContainer.AddFlag(key);
        foreach (var key in (string[])[Keys.Notificator, Keys.PriceTimer, Keys.LeftPadding, Keys.SimplePreview])
            ComponentContainer.AddFlag(key);
        ContentItemsPreviewDictionary = ComponentContainer.AddList(Keys.Content, this);
        _timer = ComponentContainer.AddMoment(Keys.TimeLeft);
        _priceTimer = ComponentContainer.AddMoment(Keys.PriceTimeText);
        _notificator = ComponentContainer.RegisterComponent(Keys.Notification, new GuiControllerComponentNotificator());
        // The lambda reads the id at the click and not at registration, so a tile that SetInfo has
        // given another item sends the new id.
        ComponentContainer.AddClick(Keys.Button, () => IntentShowInfo.Dispatch(this, new(_itemId)));
        _selections = ComponentContainer.RegisterComponent(
            Keys.ContextSelection,
            Container.Make<GuiControllerComponentContextSelections>()
        );
    }

    /// <summary>
    /// The text is written whatever the flag says, so the flag alone has to hide it. For an item
    /// without content, for example, ShopItemBuilder sends "x-1" to SetWidgetCount together with a
    /// false flag.
    /// </summary>
    void SetFlaggedText(string flagKey, bool enable, string textKey, string text)
    {
        SetBoolComponent(flagKey, enable);
        SetTextComponent(textKey, text);
    }
}
