using ApplicationSystems.DataModels;

namespace Game.Definitions;

/// <summary>The item is used, a box opened, as soon as the player gets it.</summary>
public class ItemUseImmediately : IDefinitionComponent
{
    public bool enable;

    public string ComponentName => nameof(ItemUseImmediately);
}

/// <summary>A box whose content is rolled.</summary>
public class ChestShardfallRandom : IDefinitionComponent
{
    /// <summary>What the player is told about the rules.</summary>
    public string dropRules = "";

    /// <summary>How many rolls one item makes.</summary>
    public int boxCount;

    /// <summary>The most kinds of shards in a box of this size.</summary>
    public int shardDistributionCount;

    public string ComponentName => nameof(ChestShardfallRandom);
}

/// <summary>The placement of 3D previews: a start position and the offset between consecutive previews.</summary>
public class Factory3dPreview : IDefinitionComponent
{
    public Vector3 startPos;
    public Vector3 padding;

    public string ComponentName => "Factory3dPreview";
}

public class Item3dPreviewComponent : IDefinitionComponent
{
    public string assetId = "";

    public string ComponentName => "Item3dPreviewComponent";
}

public class RareItemComponent : IDefinitionComponent, IRareItem
{
    public TypeRarity rarity;

    public TypeRarity Rarity => rarity;
    public string ComponentName => "RareItemType";
}

/// <summary>Items that the definition gives or shows.</summary>
public class ItemList : IDefinitionComponent
{
    public List<InventoryItem> content = [];

    public string ComponentName => "ItemList";
}

/// <summary>The item's name and appearance.</summary>
public class ItemPreview : IDefinitionComponent
{
    public string nameKey = "";
    public ResourceLink<Sprite>? uiSprite;

    public string ComponentName => "ItemPreview";
}
