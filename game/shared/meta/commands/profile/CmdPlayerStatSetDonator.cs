/*
 * Works on the statistic model alone, not the whole player state, and ORs the argument in, so
 * false changes nothing.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Once set, the flag stays set.</summary>
[CommandName(WireNames.CmdPlayerStatSetDonator)]
public class CmdPlayerStatSetDonator : SharedCommandAbstract<ModelPlayerStatistic, SharedArgsBool>
{
    public override SlExecutionResult Execute(ModelPlayerStatistic context, SharedArgsBool args)
    {
        context.isDonator.Value |= args.value;
        return SlExecutionResult.Done("");
    }
}
