/*
 * Replaces the match count outright, whereas CmdClientMatchReward raises the same figure by one
 * per match.
 */
namespace ApplicationSystems.DataModels;

[CommandName(WireNames.CmdClientSetMatchCount)]
public class CmdClientSetMatchCount : PlayerCommand<SharedArgsSimpleInt>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleInt args)
    {
        context.PlayerState.statistic.matchCount = args.value;
        return Done();
    }
}
