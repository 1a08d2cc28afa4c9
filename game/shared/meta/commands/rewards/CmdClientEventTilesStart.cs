/*
 * Opens a round of reward tiles for CmdClientEventTilesOpen, resetting its index and deadline and
 * storing the reward ids from the arguments in their order.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Starts a timed event with a fixed row of reward tiles. No table registers it.</summary>
[CommandName(WireNames.CmdClientEventTilesStart)]
public class CmdClientEventTilesStart(IDefinitionHolder definitions, IUnixDateTime clock) : PlayerCommand<SharedArgsEventTile>
{
    readonly DefinitionTilesReward _definition = (DefinitionTilesReward)definitions[DefinitionConst.definitionTiles];

    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsEventTile args)
    {
        var tiles = context.PlayerState.ModelEventTiles;
        if (tiles.eventIsActive.Value)
            return Error("Event is already active!");
        // With a tilesCount of 9 the cooldown holds nobody back before the tenth start; from then
        // on it blocks until eventEndCooldownTime has passed.
        if (tiles.eventCounter >= _definition.tilesCount && clock.UtcNow <= tiles.eventEndCooldownTime)
            return Error("Event not cooldown!");
        return Done();
    }

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsEventTile args)
    {
        var tiles = context.PlayerState.ModelEventTiles;
        // The cooldown runs from the first start, not from the latest, because a later start finds
        // the counter above 0.
        if (tiles.eventCounter == 0)
            tiles.eventEndCooldownTime = clock.UtcNow + _definition.eventCooldown;
        tiles.eventIsActive.Value = true;
        tiles.rewardIndex = 0;
        tiles.eventCounter++;
        tiles.endTileTime = clock.UtcNow + _definition.tileLiveTime;
        tiles.rewardsPool = [.. args.TileRewards];
        return Done();
    }
}
