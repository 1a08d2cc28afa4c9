namespace ApplicationSystems.DataModels;

public static class ResultComponentExtensions
{
    /// <summary>What receiving the items would change, each compared on its own with the current inventory.</summary>
    public static ResultChangeResources GetChanges(this IModelPlayerState context, params IEnumerable<InventoryItem> items)
    {
        var result = new ResultChangeResources();
        foreach (var item in items)
        {
            context.PlayerState.TryGetCountItemsFromInventory(item.itemId, out var count);
            result.Changes.Add(new(item.itemId, count, ModelItem.Sum(count, item.itemCount)));
        }
        return result;
    }
}
