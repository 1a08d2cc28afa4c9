/*
 * Gives commands shared helpers for the player's inventory and the game's definitions. Both add
 * methods go through GetOrAddItem, so an item gets its inventory entry before its count changes.
 */
namespace ApplicationSystems.DataModels;

public static class CmdClientUtils
{
    /// <summary>Observers see a new item appear with count 0 and then grow. The count is not clamped at 0.</summary>
    public static void AddInventoryItem(IModelPlayerState context, string itemDefinitionId, int itemCount) =>
        GetOrAddItem(context, itemDefinitionId).Add(itemCount);

    internal static void AddInventoryItems(IModelPlayerState context, Dictionary<string, int> items)
    {
        foreach (var (id, count) in items)
            AddInventoryItem(context, id, count);
    }

    /// <summary>
    /// Changes the state even if the caller only wants to read: a missing item is put into the
    /// inventory with count 0.
    /// </summary>
    internal static ModelItem GetOrAddItem(IModelPlayerState context, string itemDefinitionId)
    {
        if (context.TryGetInventoryItem(itemDefinitionId, out var item))
            return item;
        item = new(itemDefinitionId, 0);
        context.PlayerState.inventory.Add(item);
        return item;
    }

    public static DefinitionGameMeta GetGameMeta(this IDefinitionHolder definitions) =>
        (DefinitionGameMeta)definitions[DefinitionConst.definitionGameMeta];
}
