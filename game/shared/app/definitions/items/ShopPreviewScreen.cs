namespace Game.Definitions;

/// <summary>The screen that shows what an entry of the shop holds.</summary>
public class ShopPreviewScreen : IDefinitionComponent
{
    public string titleKey = "";
    public bool showInfo;

    /// <summary>The definition that the info button opens.</summary>
    [DefinitionId]
    public string infoItemIdKey = "";

    public ResourceLink<Sprite>? customBackground;

    /// <summary>By how many percent the old price is higher. If it is above 0, a badge shows the discount.</summary>
    public int profit;

    [DefinitionLink(typeof(IDefinitionComponented), typeof(GradientStyle))]
    public string borderGradient = "";

    public bool showOldPrice;
    public Alignment priceAnchor;

    /// <summary>Whether the lobby may advertise the entry.</summary>
    public bool addOfferNotify;

    public List<IScreenInfo> info = [];

    public string ComponentName => nameof(ShopPreviewScreen);

    /// <summary>By how many percent the price has fallen from the old one.</summary>
    public int GetDiscount() => (int)MathF.Round(100f * profit / (100 + profit));

    /// <summary>An element of the preview screen.</summary>
    public interface IScreenInfo;

    /// <summary>A character that wears a skin and holds a weapon.</summary>
    public class CharacterRender : IScreenInfo
    {
        [DefinitionId]
        public string skin = "";

        [DefinitionId]
        public string weapon = "";
    }

    /// <summary>The items of another definition.</summary>
    public class ItemsViewList : IScreenInfo
    {
        [DefinitionLink(typeof(IDefinitionComponented), typeof(ItemList))]
        public string itemList = "";
    }

    /// <summary>A picture with a text: its own, or those of another definition's tile.</summary>
    public class ItemSpriteAndText : IScreenInfo
    {
        public TypeStyle type;
        public ResourceLink<Sprite>? sprite;
        public string textKey = "";
        public bool showItemsCount;

        [DefinitionLink(typeof(IDefinitionComponented), typeof(ItemShowcase))]
        public string showCaseLink = "";
    }
}
