/*
 * Gives item windows their shared buttons, title, background, lock flag, price anchor and list of
 * tiles. A subclass supplies AnchorKey and extends CustomInit, which registers each component
 * under its key. After that the owner fills the window through the setters and listens to the
 * intents. The window keeps the main item's id just to send it along with the select and info
 * intents.
 */
namespace Game.Client;

/// <summary>What the windows that show items have in common. Their buttons only raise intents; the owner closes them.</summary>
public abstract class GuiControllerItemWindow : GuiControllerElem
{
    /// <summary>
    /// Null until SetMainInfo is called, and the intents then carry null, so listeners must allow
    /// for it.
    /// </summary>
    string? _itemId;
    GuiControllerComponentText _title = null!;
    GuiControllerComponentBool _showsInfo = null!;
    GuiControllerComponentImage _background = null!;
    GuiControllerComponentBool _waitLocker = null!;
    GuiControllerComponentAnchor _anchor = null!;

    /// <summary>
    /// Named WindowKeys so that a subclass can have its own nested Keys without hiding these.
    /// </summary>
    public static class WindowKeys
    {
        public const string Close = "closeButton";
        public const string Info = "infoButton";
        public const string Select = "selectButton";
        public const string Content = "content";
        public const string Title = "title";
        public const string InfoShow = "infoBtnShow";
        public const string Background = "customBackground";
        public const string WaitLocker = "waitLocker";
        public const string Border = "borderGradient";
    }

    public GameEvent<GameEventSimpleArg<string?>> IntentShowInfo { get; } = new();
    public GameEvent<GameEventSimpleArg<string?>> IntentSelect { get; } = new();
    public GameEvent<GameEventArgs> IntentClose { get; } = new();
    /// <summary>
    /// Set in CustomInit; the owner adds the window's tiles through it afterwards.
    /// </summary>
    public GuiControllerComponentDictionaryElems ElemDictionaryElems { get; private set; } = null!;

    /// <summary>
    /// CustomInit reads this once to register the anchor, so an override must return its key
    /// without relying on work done after the base call.
    /// </summary>
    protected abstract string AnchorKey { get; }

    /// <summary>Sets the id that the select and info intents carry.</summary>
    public void SetMainInfo(string itemId) => _itemId = itemId;

    public void SetTitle(string text) => _title.Text = text;

    /// <summary>
    /// Fixes the key to the window's border, so callers pass just the two colours.
    /// </summary>
    public void SetGradient(Color start, Color end) => SetGradient(WindowKeys.Border, start, end);

    public void SetBackground(Sprite? sprite) => _background.Img = sprite;

    public void SetInfoButton(bool enable) => _showsInfo.Value = enable;

    /// <summary>
    /// Sets the flag alone. The click handlers below do not check it, so they still raise intents
    /// if a click reaches them.
    /// </summary>
    public void SetHoverLock(bool isLocked) => _waitLocker.Value = isLocked;

    public void SetPriceAnchor(Alignment anchor) => _anchor.Anchor = anchor;

    /// <summary>
    /// An override must call this one, or the buttons are not registered and the setters above meet
    /// null fields.
    /// </summary>
    protected override void CustomInit()
    {
        ComponentContainer.AddClick(WindowKeys.Close, () => IntentClose.Dispatch(this, GameEventArgs.Empty));
        // The lambda reads the id at the click, so SetMainInfo may come after initialisation and
        // may be called again for another item.
        ComponentContainer.AddClick(WindowKeys.Info, () => IntentShowInfo.Dispatch(this, new(_itemId)));
        ComponentContainer.AddClick(WindowKeys.Select, () => IntentSelect.Dispatch(this, new(_itemId)));
        ElemDictionaryElems = ComponentContainer.AddList(WindowKeys.Content, this);
        _title = ComponentContainer.AddText(WindowKeys.Title);
        _showsInfo = ComponentContainer.AddFlag(WindowKeys.InfoShow);
        _background = ComponentContainer.AddPicture(WindowKeys.Background);
        _waitLocker = ComponentContainer.AddFlag(WindowKeys.WaitLocker);
        _anchor = ComponentContainer.RegisterComponent(AnchorKey, new GuiControllerComponentAnchor());
        ComponentContainer.RegisterComponent(WindowKeys.Border, new GuiControllerGradientComponent());
        // Gives the border its default colours. It has to follow the registration of the gradient,
        // and a later SetGradient replaces it.
        SetGradient(HouseStyle.Accent, HouseStyle.AccentLower);
    }
}
