/*
 * Pays out the tiles of an event that CmdClientEventTilesStart has begun. That command sets
 * rewardIndex to 0 and stores the reward ids in order; here CanExecute previews the reward at
 * rewardIndex, and Apply grants it and moves the index on. The argument's number is not read, so
 * the stored order alone decides the reward.
 */
namespace ApplicationSystems.DataModels;

/// <summary>
/// Grants the reward of the event's next tile. The result of its check shows that reward in advance. The last tile is never opened. No
/// table registers it.
/// </summary>
[CommandName(WireNames.CmdClientEventTilesOpen)]
public class CmdClientEventTilesOpen(IDefinitionHolder definitions, IUnixDateTime clock, World world) : PlayerCommand<SharedArgsSimpleInt>
{
    readonly DefinitionTilesReward _definition = (DefinitionTilesReward)definitions[DefinitionConst.definitionTiles];

    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsSimpleInt args)
    {
        var tiles = context.PlayerState.ModelEventTiles;
        if (!tiles.eventIsActive.Value)
            return Error("EventTiles is not active");
        if (clock.UtcNow >= tiles.endTileTime)
            return Error("EventTile time out");
        // With a tilesCount of 9, indexes 0 to 7 are paid and index 8 is refused, since 8 + 1
        // reaches 9.
        if (tiles.rewardIndex + 1 >= _definition.tilesCount)
            return Error("All rewards is receive");
        var reward = NextReward(tiles);
        return new SlExecutionResultExtended(ExecutionResult.Done, context.GetChanges(new InventoryItem(reward.itemId, reward.count)));
    }

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleInt args)
    {
        var tiles = context.PlayerState.ModelEventTiles;
        // The reward must be read before rewardIndex goes up, or the grant would differ from the
        // preview.
        var reward = NextReward(tiles);
        tiles.rewardIndex++;
        if (reward.rarity > 0)
            world.Host.Console.Warning("Is jackPot");
        context.TryAddInventoryItem(reward.itemId, reward.count);
        return Done();
    }

    /// <summary>
    /// The player's pool holds ids in tile order, the definition's pool holds the rewards
    /// themselves. First throws if no reward has the id.
    /// </summary>
    DefinitionTileReward NextReward(ModelEventTiles tiles) =>
        _definition.rewardsPool.First(reward => reward.Id == tiles.rewardsPool![tiles.rewardIndex]);
}
