/*
 * Assembles the container of a server battle: network, model managers, game rules, synchronisation
 * and, last, the updater that drives them. CustomInitialize fixes the order, and the game modes
 * change it through the virtual hooks that it calls on the way. An override of a hook therefore
 * runs in the middle of the base sequence, while code that a mode adds after base.CustomInitialize
 * runs once the updater is already made.
 */
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>The server's composition root of a battle. Its time advances only in the steps of <see cref="ServerUpdater"/>.</summary>
public abstract class ManagerBattleServer(Container appContext, GameInfo gameInfo) : ManagerBattleBase(appContext)
{
    protected GameInfo GameInfo { get; } = gameInfo;

    /// <summary>
    /// This clock moves only when it is told to, by one fixed step each time. ServerUpdater's
    /// constructor takes this very type, so an override must still return a TimeProviderManual.
    /// </summary>
    protected override ITimeProvider GetTimeProvider() => new TimeProviderManual(NetworkConfig.FixedDeltaTime);

    protected override void CustomInitialize()
    {
        Share<IUDPServer>();
        // The application's network server becomes the battle's ITicker, which ServerUpdater ticks
        // at the start of each step, before the players' inputs are executed.
        Container.Given<ITicker>(AppContext.Resolve<UDPNetworkServer>());
        Container.Single<ManagerContainerMetaCalculator>().AsAll();
        Container.Given(GameInfo);
        Container.Single<IDGenerator>().AsSelf();
        Container.Single<ManagerLocalModels>().AsSelf();
        Container.Single<ManagerServerGeneratorShortDefinitionID>().AsInterfaces();
        BindServerMapInitializer();
        Container.Single<ManagerNavigation>().AsAll();
        // Without this binding the console executor keeps its default of null, and then admits
        // only loopback senders of a hosted match.
        if (AppContext.TryResolve<ConsoleAccess>() is { } consoleAccess)
            Container.Given(consoleAccess);
        Container.Single<ManagerConsoleCommandExecutor>().AsAll();
        Container.Single<ManagerModelPlayerInput>().AsAll();
        Container.Single<ServerAggregatorManagersNetworkModels>().AsAll();
        Container.Single<ManagerServerGameTicks>().AsAll();
        Container.Single<ManagerServerTimeSynchronization>().AsAll();
        // The instance is needed now, because the model managers are registered on it below.
        // Giving it again under its base type lets both types lead to the same aggregator.
        var aggregator = Container.Resolve<ServerAggregatorManagersNetworkModels>();
        Container.Given<AggregatorManagersNetworkModels>(aggregator);
        Container.Single<ManagerMatchPlacesCharacters>().AsSelf();
        RegisterModelsManagers(aggregator);
        BindGameManagers();
        BindTacticsCenter();
        Container.Single<ManagerNetworkServerSync>().AsAll();
        Container.Single<ManagerWorldHistoryStates>().AsAll();
        // Stays last: the updater's injected fields ask for services bound above, such as
        // ManagerWorldHistoryStates and ManagerNetworkServerSync.
        Container.Given(Container.Make<ServerUpdater>(TimeProvider)).AsInterfaces();
    }

    protected virtual void BindGameManagers()
    {
        Container.Single<InventoryInitializeFactory>().As<IInventoryInitializeFactory>();
        Container.Single<ManagerControllerProjectiles>().AsAll();
        Container.Single<ManagerControllerRoles>().AsAll();
        Container.Single<ManagerControllerCharacters>().AsAll();
        Container.Single<ManagerControllerWeapons>().AsAll();
        Container.Single<ManagerPlayersBattle>().AsAll();
        Container.Single<ManagerPlayerBattleConnectDisconnectValidator>().AsAll();
        Container.Single<ManagerControllersPlayerInputs>().AsAll();
        Container.Single<ServerSenderGlobalData>().AsAll();
        BindManagerSpawnPoint();
        Container.Single<ManagerAI>().AsAll();
        Container.Single<ManagerRespawnCharacters>().AsAll();
        Container.Single<ManagerGameStatistic>().AsAll();
        Container.Single<ManagerPostCombatRewards>().AsSelf();
        Container.Single<ManagerCheckVisibleServer>().AsAll();
        Container.Single<ManagerGameActionWatcher>().AsAll();
        Container.Single<ManagerHideaways>().AsAll();
        Container.Single<ManagerSnipersPositions>().AsAll();
        Container.Single<FactoryCharactersForPlayers>().AsSelf();
        Container.Single<ManagerPlayersActivity>().AsAll();
        Container.Single<ManagerDropNotActivePlayers>().AsAll();
        Container.Single<ManagerLeaversAISubstitution>().AsAll();
        Container.Single<ManagerControllerMapObjects>().AsAll();
        Container.Single<ManagerEndBattleServerLogic>().AsSelf();
        Container.Single<ManagerDamages>().AsSelf();
    }

    /// <summary>A mode without one leaves its bots to themselves.</summary>
    protected virtual void BindTacticsCenter() { }

    /// <summary>
    /// A separate hook, so that a mode can replace the spawn points and keep the other game
    /// managers.
    /// </summary>
    protected virtual void BindManagerSpawnPoint() => Container.Single<ManagerSpawnPoints>().AsInterfaces();

    /// <summary>Binds the level initialiser, which must run before any entity is created.</summary>
    protected virtual void BindServerMapInitializer()
    {
        // A hosted match gets its own initialiser; otherwise the level's objects are moved to the
        // server's layer. A mode that overrides this method also drops the distinction.
        if (GameInfo.isHost)
            Container.Single<LocalHostServerStaticMapInitializer>().AsInterfaces();
        else
            Container.Single<ManagerServerStaticMapInitializer>().AsInterfaces();
    }
}
