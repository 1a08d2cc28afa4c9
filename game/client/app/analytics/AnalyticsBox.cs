/*
 * Groups a box's items by type and then by rarity, and sends the nested counts as one event. Two
 * skins of one rarity and one main weapon give a count of 2 under Skin and 1 under Main.
 */
namespace Client;

/// <summary>Reports how many different skins and main weapons of each rarity a box gave.</summary>
public class AnalyticsBox(IDefinitionHolder definitions, IAnalyticsManager analytics) : IAnalyticsBox
{
    /// <summary>
    /// Only the keys of the items are read, so an item with an amount of 3 still counts once.
    /// </summary>
    public void SendOpenBox(string definitionId, Dictionary<string, int> items)
    {
        Dictionary<string, Dictionary<string, int>> drops = [];
        foreach (var id in items.Keys)
        {
            definitions.TryGetDefinition(id, out var definition);
            if (definition is not (IRareItem rare and IDefinitionItem { Item: TypeItem.Skin or TypeItem.Main } item))
                continue;
            drops.TryAdd($"{item.Item}", []);
            var counts = drops[$"{item.Item}"];
            counts[$"{rare.Rarity}"] = counts.GetValueOrDefault($"{rare.Rarity}") + 1;
        }
        analytics.Send(Constants.Analytics.boxOpen, ("box_Id", definitionId), ("dropItems", drops));
    }
}
