namespace Game.Definitions;

/// <summary>How a tile of the shop shows the entry.</summary>
public class ItemShowcase : IDefinitionComponent
{
    public string nameKey = "";
    public ResourceLink<Sprite>? uiSprite;
    public SpriteSize spriteSize;
    public ContentType contentType;
    public ShopItemSize shopItemSize;

    /// <summary>Whether the tile shows the time left.</summary>
    public bool showTimer;

    /// <summary>The count of the first item that the definition gives.</summary>
    public bool showItemsCount;

    /// <summary>What the player saves, in percent.</summary>
    public int profit;

    public enum ContentType
    {
        Item = 0,
        ItemsGrid = 1,
    }

    public enum SpriteSize
    {
        Small = 0,
        Medium = 1,
        Big = 2,
        Full = 3,
    }

    public enum ShopItemSize
    {
        Big = 0,
        Small = 2,
    }

    public string ComponentName => nameof(ItemShowcase);
}
