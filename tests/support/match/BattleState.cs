/*
 * Builds the container and the snapshot that replication works on, for a server or a client
 * depending on T. The constructor provides definitions and short IDs, starts the container and
 * then registers the managers one by one. Tests reach a manager through Get, while the network
 * code reads and writes through Snapshot.
 */
namespace Tests.Replication;

/// <summary>The models of one side of a battle, without the battle.</summary>
public class BattleState<T>
    where T : AggregatorManagersNetworkModels, new()
{
    public BattleState()
    {
        Container.Given<IDefinitionHolder>(new TestDefinitions());
        Container.Single<ManagerServerGeneratorShortDefinitionID>().AsAll();
        Container.Start();
        // Both sides run this same list, so their snapshots get the same managers in the same
        // order.
        Register<ManagerNetworkModelsWeapons>();
        Register<ManagerNetworkModelGlobalGameData>();
        Register<ManagerNetworkModelsCharacters>();
        Register<ManagerNetworkModelsRoles>();
        Register<ManagerNetworkModelsCapturePoints>();
        Register<ManagerNetworkModelsRespawn>();
        Register<ManagerNetworkModelsMatchCapturePoint>();
        Register<ManagerNetworkModelsMatchTeamFight>();
        Register<ManagerNetworkModelMatchResult>();
        Register<ManagerNetworkModelsMatchZombieEscape>();
        Register<ManagerNetworkModelsProjectiles>();
        Register<ManagerNetworkModelsMapObject>();
        Get<ManagerNetworkModelsMatchCapturePoint>().Model.DefinitionID = "match";
        Get<ManagerNetworkModelsMatchTeamFight>().Model.DefinitionID = "match";
    }

    public Container Container { get; } = new();

    public T Snapshot { get; } = new();

    public TManager Get<TManager>()
        where TManager : class => Container.Resolve<TManager>();

    void Register<TManager>()
        where TManager : class, IManagerNetworkModels
    {
        Container.Single<TManager>().AsSelf();
        // Resolving here creates the manager at once, so the snapshot is complete when the
        // constructor returns.
        Snapshot.RegisterManager(Get<TManager>());
    }
}
