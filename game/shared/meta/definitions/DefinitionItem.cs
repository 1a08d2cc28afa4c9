namespace ApplicationSystems.DataModels;

public interface IDefinitionItem
{
    TypeItem Item { get; }
}

public interface IUpgradableItem
{
    /// <summary>What its upgrades are paid with.</summary>
    string ShardItem { get; }
}

/// <summary>Something that a player can own.</summary>
public class DefinitionItem : DefinitionBase, IDefinitionItem
{
    /// <summary>The key of a text that players read.</summary>
    public string nameKey = "";

    /// <inheritdoc cref="nameKey"/>
    public string descriptionKey = "";

    public ResourceLink<Sprite>? uiSmallSprite;
    public ResourceLink<Sprite>? uiSmallPurchaseSprite;
    public TypeItem itemType;

    /// <summary>The item's contribution to a player's power rating, before upgrades.</summary>
    public int ItemVal;

    public Item3dPreviewComponent? Preview3d;

    public TypeItem Item => itemType;
}
