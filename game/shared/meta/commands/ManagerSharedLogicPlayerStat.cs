/*
 * Holds the one command that changes a player's statistics, registered without a container.
 */
namespace ApplicationSystems.DataModels;

public class ManagerSharedLogicPlayerStat : ManagerSharedLogicBase<ModelPlayerStatistic>
{
    public ManagerSharedLogicPlayerStat(ModelPlayerStatistic context)
        : base(context) => RegisterCommand(new CmdPlayerStatSetDonator());
}
