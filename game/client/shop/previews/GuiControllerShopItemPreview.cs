/*
 * Adds a price, an old price, a discount and a timer to the common item window. Each optional part
 * has a flag that shows it and a component that holds its value, and one setter writes both. The
 * owner fills them after CustomInit; the buy click arrives through the base class as IntentSelect.
 */
namespace Game.Client;

/// <summary>The window in which the player looks at a shop item and buys it.</summary>
public class GuiControllerShopItemPreview : GuiControllerItemWindow
{
    GuiControllerDateComponent _timer = null!;
    GuiControllerComponentBool _showsTimer = null!;
    GuiControllerComponentBool _showsOldPrice = null!;
    GuiControllerComponentText _oldPrice = null!;
    GuiControllerComponentBool _showsProfit = null!;
    GuiControllerComponentText _profit = null!;
    GuiControllerComponentImage _priceIcon = null!;
    GuiControllerComponentText _price = null!;

    /// <summary>
    /// The optional parts use keys in pairs: OldPrice, Profit and TimeShow switch a part on, while
    /// OldPriceText, ProfitText and TimeLeft carry its value.
    /// </summary>
    public static class Keys
    {
        public const string TimeLeft = "timeLeft";
        public const string TimeShow = "timeShow";
        public const string OldPrice = "oldPrice";
        public const string OldPriceText = "oldPriceText";
        public const string Profit = "profit";
        public const string ProfitText = "profitText";
        public const string PriceIcon = "priceIcon";
        public const string PriceText = "priceText";
        public const string PriceAnchor = "priceAnchor";
    }

    /// <summary>
    /// A constant, because the base CustomInit asks for it before the fields of this class are
    /// filled.
    /// </summary>
    protected override string AnchorKey => Keys.PriceAnchor;

    /// <summary>
    /// Takes finished text, so the caller formats the amount; a null sprite leaves the price
    /// without an icon.
    /// </summary>
    public void SetPrice(string text, Sprite? sprite)
    {
        _priceIcon.Img = sprite;
        _price.Text = text;
    }

    /// <summary>
    /// Pass false to hide the discount. The number is still written, so (false, 0) leaves "0" in
    /// the hidden text.
    /// </summary>
    public void SetProfit(bool enable, int percent)
    {
        _showsProfit.Value = enable;
        _profit.Text = $"{percent}";
    }

    public void SetOldPrice(bool enable, string text)
    {
        _showsOldPrice.Value = enable;
        _oldPrice.Text = text;
    }

    /// <summary>
    /// The end time is set before the flag, so a timer that becomes visible does not start from the
    /// previous item's end.
    /// </summary>
    public void SetTimer(bool enable, DateTime endTime)
    {
        _timer.Value = endTime;
        _showsTimer.Value = enable;
    }

    protected override void CustomInit()
    {
        // Registers the close, info and select clicks, the tile list and the price anchor, which
        // the setters inherited from the base rely on.
        base.CustomInit();
        _timer = ComponentContainer.AddMoment(Keys.TimeLeft);
        _showsTimer = ComponentContainer.AddFlag(Keys.TimeShow);
        _showsOldPrice = ComponentContainer.AddFlag(Keys.OldPrice);
        _oldPrice = ComponentContainer.AddText(Keys.OldPriceText);
        _showsProfit = ComponentContainer.AddFlag(Keys.Profit);
        _profit = ComponentContainer.AddText(Keys.ProfitText);
        _priceIcon = ComponentContainer.AddPicture(Keys.PriceIcon);
        _price = ComponentContainer.AddText(Keys.PriceText);
    }
}
