/*
 * Adds the team-fight rules, their replicated model and a tactics centre to the common server
 * battle. Start resolves the match controller that CustomInitialize binds, so it may be called
 * only after initialisation, which also runs both overridden hooks.
 */
namespace Game.Match;

public class ManagerBattleServerTeamFight(Container appContext, GameInfo gameInfo) : ManagerBattleServer(appContext, gameInfo)
{
    public override void Start() => Container.Resolve<ManagerControllerMatchTeamFight>().StartMatch();

    protected override void CustomInitialize()
    {
        base.CustomInitialize();
        Container.Single<ManagerControllerMatchTeamFight>().AsAll();
    }

    protected override void BindTacticsCenter() => Container.Single<ManagerTeamFightTacticsCenter>().AsInterfaces();

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchTeamFight>(aggregator);
    }
}
