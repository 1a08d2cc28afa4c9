/*
 * Grants the reward that CmdClientMatchReward stored in lastBattleReward a second time and then
 * clears it, so a further request fails until another match is paid.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Pays the last match's reward once more, for watching an advert. The match id in the arguments is not examined.</summary>
[CommandName(WireNames.CmdClientMatchAdsReward)]
public class CmdClientMatchAdsReward(IDefinitionHolder definitions) : PlayerCommand<SharedArgsSimpleUint>
{
    readonly DefinitionGameMeta _gameMeta = definitions.GetGameMeta();

    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsSimpleUint args)
    {
        if (context.PlayerState.lastBattleReward is not { } reward)
            return Error("Last battle reward not found!");
        // All ids are checked before anything is added, so one unknown item refuses the whole
        // reward, and the result's message is just its id.
        foreach (var id in reward.RewardItems.Keys)
        {
            if (!definitions.TryGetDefinition(id, out _))
                return new(ExecutionResult.NoDefinition, id);
            if (_gameMeta.FindItem(id) is null)
                return new(ExecutionResult.NoInGameMeta, id);
        }
        return Done();
    }

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleUint args)
    {
        CmdClientUtils.AddInventoryItems(context, context.PlayerState.lastBattleReward!.RewardItems);
        context.PlayerState.lastBattleReward = null;
        return Done();
    }
}
