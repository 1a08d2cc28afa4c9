/*
 * Adds the team fight mode to the client battle with a match manager and a models manager, the
 * latter registered after the base class's own.
 */
namespace Game.Match;

public class ManagerBattleClientTeamFight(Container appContext, GameInfo gameInfo) : ManagerBattleClient(appContext, gameInfo)
{
    protected override void RegisterMatch() => Container.Single<ManagerClientMatchTeamFight>().AsAll();

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchTeamFight>(aggregator);
    }
}
