/*
 * Stores the given rate-done flag in the player's state; a later false clears it again.
 */
namespace ApplicationSystems.DataModels;

[CommandName(WireNames.CmdClientRateUs)]
public class CmdClientRateUs : PlayerCommand<ModelRateUs>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, ModelRateUs args)
    {
        context.PlayerState.rateUs.isRateDone = args.isRateDone;
        return Done();
    }
}
