using Engine;

namespace Game.Match;

public class ManagerBattleClientZombieEscape(Container appContext, GameInfo gameInfo) : ManagerBattleClient(appContext, gameInfo)
{
    protected override void CustomInitialize()
    {
        Container.Single<ManagerClientZombieEscapeMapGenerator>().AsAll();
        base.CustomInitialize();
    }

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchZombieEscape>(aggregator);
    }
}
