using EngineCore.TaskSystem;

namespace Game.Client;

/// <summary>Opens all of the player's boxes of the kinds that a shop item holds. The caller lifts the busy lock.</summary>
public class DoCheckAndUseImmediately(
    IDefinitionHolder definitions,
    IModelPlayerState player,
    World world,
    LogicControllerShopItemAggregator aggregator,
    Action<bool> setHolder
) : NestedTaskBase
{
    string _definitionId = "";

    public DoCheckAndUseImmediately SetId(string definitionId)
    {
        _definitionId = definitionId;
        return this;
    }

    protected override IEnumerator Execute()
    {
        yield return null;
        var ids = definitions
            .GetContent(_definitionId)
            .Select(item => item.itemId)
            .Where(definitions.IsUsedImmediately)
            .Distinct()
            .ToList();
        if (ids.Count > 0)
            setHolder(true);
        foreach (var id in ids)
        {
            for (player.PlayerState.TryGetCountItemsFromInventory(id, out var left); left > 0; left--)
            {
                yield return NestedTask(aggregator.GetHandler(id)).Run();
                world.Host.Console.Info($"{id} box isOpened!");
            }
        }
    }
}
