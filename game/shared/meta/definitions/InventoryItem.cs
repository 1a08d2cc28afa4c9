/*
 * Pairs an item id with an amount; neither constructor validates them, and the parameterless one
 * leaves zero items.
 */
namespace ApplicationSystems.DataModels;

/// <summary>An item id and a count.</summary>
public class InventoryItem
{
    [DefinitionId]
    public string itemId = "";

    public int itemCount;

    public InventoryItem() { }

    public InventoryItem(string itemId, int itemCount)
    {
        this.itemId = itemId;
        this.itemCount = itemCount;
    }
}
