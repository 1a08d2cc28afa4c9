/*
 * Adds the zombie-escape rules and their replicated model to the common server battle, and swaps
 * the level initialiser and the spawn points for its own. It binds no tactics centre, so the empty
 * base hook applies.
 */
namespace Game.Match;

public class ManagerBattleServerZombieEscape(Container appContext, GameInfo gameInfo) : ManagerBattleServer(appContext, gameInfo)
{
    public override void Start() => Container.Resolve<ManagerControllerMatchZombieEscape>().StartMatch();

    protected override void CustomInitialize()
    {
        base.CustomInitialize();
        Container.Single<ManagerControllerMatchZombieEscape>().AsAll();
    }

    protected override void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        base.RegisterModelsManagers(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMatchZombieEscape>(aggregator);
    }

    /// <summary>
    /// Replaces the base choice entirely, so GameInfo.isHost makes no difference here.
    /// </summary>
    protected override void BindServerMapInitializer() => Container.Single<ManagerServerZombieEscapeMapGenerator>().AsAll();

    protected override void BindManagerSpawnPoint() => Container.Single<ManagerSpawnPointZombieEscape>().AsInterfaces();
}
