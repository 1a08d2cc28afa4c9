/*
 * Pays the reward for a match and raises the player's match count. CanExecute tests each rewarded
 * id against the definitions and the game meta, and Apply then changes the state. Both wrap an
 * exception in an ArgumentException that keeps the first one as its inner exception.
 */
using Game.Match;

namespace ApplicationSystems.DataModels;

/// <summary>Counts a match and pays its reward. One unknown item refuses the whole reward.</summary>
[CommandName(WireNames.CmdClientMatchReward)]
public class CmdClientMatchReward(IDefinitionHolder definitions) : PlayerCommand<SharedPlayerRewardArgs>
{
    readonly DefinitionGameMeta _gameMeta = definitions.GetGameMeta();

    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedPlayerRewardArgs args)
    {
        try
        {
            // An empty reward passes; the match is still counted.
            foreach (var id in args.RewardItems.Keys)
            {
                if (!definitions.TryGetDefinition(id, out _))
                    return new(ExecutionResult.NoDefinition, $"definitionId:{id}");
                if (_gameMeta.FindItem(id) is null)
                    return Error($"Item defId:{id} is not find in static meta config!");
            }
            return Done();
        }
        catch (Exception exception)
        {
            throw new ArgumentException("CmdClientMatchReward CanExecute Exception", exception);
        }
    }

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedPlayerRewardArgs args)
    {
        try
        {
            context.PlayerState.statistic.matchCount++;
            // Kept for CmdClientMatchAdsReward, which pays it again. The next match replaces a
            // reward not yet claimed, and the stored object is the argument itself, not a copy.
            context.PlayerState.lastBattleReward = args;
            CmdClientUtils.AddInventoryItems(context, args.RewardItems);
            return Done();
        }
        catch (Exception exception)
        {
            throw new ArgumentException("CmdClientMatchReward exception!", exception);
        }
    }
}
