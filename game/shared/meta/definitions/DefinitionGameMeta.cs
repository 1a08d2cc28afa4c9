namespace ApplicationSystems.DataModels;

/// <summary>The tables of all items.</summary>
public class DefinitionGameMeta : DefinitionAsset
{
    /// <summary>Only these can be won, bought and upgraded.</summary>
    public List<DefinitionItemMeta> gameItems = [];

    public List<DefinitionUpgrade> upgrades = [];

    /// <summary>The same for every item.</summary>
    public List<DefinitionUpgradePrice> upgradesPrice = [];

    public DefinitionItemMeta? FindItem(string definitionId) => gameItems.Find(item => item.definitionId == definitionId);
}

public class DefinitionItemMeta
{
    [DefinitionId]
    public string definitionId = "";

    /// <summary>0 means no limit.</summary>
    public int maxCount;

    public int rare_0_5;
}

/// <summary>An item at one level.</summary>
public class DefinitionUpgrade
{
    [DefinitionId]
    public string definitionId = "";

    public short level;
    public float damage;
    public int power;
    public int stars;
}
