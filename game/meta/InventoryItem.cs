using Game.Definitions;

namespace ApplicationSystems.DataModels;

/// <summary>So many of an item.</summary>
public class InventoryItem(string itemId, int itemCount)
{
    [DefinitionId]
    public string itemId = itemId;

    public int itemCount = itemCount;
}
