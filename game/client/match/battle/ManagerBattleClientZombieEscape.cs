/*
 * Adds the zombie escape mode to the client battle. Its map generator is bound through the early
 * hook, ahead of most services, while the match manager follows at the end, after the visualizer
 * of the preparation.
 */
namespace Game.Match;

public class ManagerBattleClientZombieEscape(Container appContext, GameInfo gameInfo) : ManagerBattleClient(appContext, gameInfo)
{
    protected override void BindMapInitializer() => Container.Single<ManagerClientZombieEscapeMapGenerator>().AsAll();

    protected override void RegisterMatch()
    {
        Container.Single<ManagerPrepareMatchVisualizer>().AsAll();
        Container.Single<ManagerClientMatchZombieEscape>().AsAll();
    }

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchZombieEscape>(aggregator);
    }
}
