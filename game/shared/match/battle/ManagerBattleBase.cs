using Core.ErrorHandling;
using Core.Serialization;
using EngineCore.Pool;
using EngineCore.TaskSystem;
using Game.Utilities;

namespace Game.Match;

/// <summary>
/// The composition root of a battle. It has a container beside the application's; what is bound first starts first and ends last.
/// </summary>
public abstract class ManagerBattleBase(Container appContext) : IBattleManager
{
    readonly CoroutineManager _coroutineManager = new();
    readonly ErrorHandler _errorHandler = appContext.Resolve<ErrorHandler>();

    public NotifierProperty<bool> RoomCompleted { get; } = new();

    public Container Container { get; } = new();

    protected Container AppContext { get; } = appContext;

    protected World World { get; } = appContext.Resolve<World>();

    protected SubscribeAggregator SubscribeAggregator { get; } = new();

    protected DefinitionAggregator DefAggregator { get; } = appContext.Resolve<DefinitionAggregator>();

    protected ITimeProvider TimeProvider { get; private set; } = null!;

    public void Initialize()
    {
        Share<World>();
        Container.Given(World.Clock);
        PhysicsLayers.Arrange(World.Physics);
        Container.Single<PoolManager>().AsSelf();
        Share<IResourceHolder>();
        Share<ISerializer>();
        Share<EngineComponentLateUpdateTimeProvider>();
        Share<EngineComponentFixedUpdateTimeProvider>();

        _coroutineManager.TimeProvider = TimeProvider = GetTimeProvider();
        _coroutineManager.OnError += HandleCoroutineManagerError;
        Container.Given<IErrorHandler>(_errorHandler).AsSelf();
        Container.Given<ICoroutineManager>(_coroutineManager).AsSelf();
        Container.New<ProcessAggregator>().As<IProcessAggregator>();
        Container.Given(new TaskManagersHolder(_coroutineManager, _errorHandler)).AsInterfaces();
        Container.Given(NetworkConfig);
        Share<IDefinitionHolder>();
        DefAggregator.SetSceneDefinitionHolder(World.Find<DefinitionHolderScene>());
        CustomInitialize();
        InitializeContainer();
        SubscribeAggregator.ListenEvent(
            Container.Resolve<ManagerNetworkModelGlobalGameData>().BattleEvents.OnRoomCompleted_PeerOnly,
            HandleRoomCompleted
        );
        LoggerApplication.LogDebug("PostInit");
    }

    public virtual void Start() => throw new NotImplementedException("not implemented start match!");

    public void Dispose()
    {
        DefAggregator.SetSceneDefinitionHolder(null);
        Container.Stop(_errorHandler.Process);
        CustomDispose();
        SubscribeAggregator.Unsubscribe();
        // The time provider may be the engine's, which outlives the battle.
        _coroutineManager.TimeProvider = null;
        Container.UnbindAll();
        Utils.FreeScratch();
        LoggerApplication.LogDebug("Battle manager Disposed");
    }

    protected GameNetworkConfig NetworkConfig => World.Resources.Load<GameNetworkConfig>("GameNetworkConfig")!;

    /// <summary>The time of the battle's routines and state machines.</summary>
    protected virtual ITimeProvider GetTimeProvider() => EngineComponentTimeProvider.Of(World);

    /// <summary>Binds the services of one side and mode.</summary>
    protected virtual void CustomInitialize() { }

    /// <summary>Run each step through <see cref="ReportFailureOf"/>, since the rest of the battle must end too.</summary>
    protected virtual void CustomDispose() { }

    /// <summary>Runs one step of the battle's end. A failure is only reported, so that the next step follows.</summary>
    protected void ReportFailureOf(Action step) => _errorHandler.ReportFailureOf(step);

    /// <summary>Binds the application's instance of a service in the battle's container.</summary>
    protected void Share<T>()
        where T : class => Container.Given(AppContext.Resolve<T>());

    /// <summary>Registers the replicated model managers, which must be the same on server and client.</summary>
    protected virtual void RegisterModelsManagers(AggregatorManagersNetworkModels aggregator)
    {
        RegisterManagerModel<ManagerNetworkModelMatchResult>(aggregator);
        RegisterManagerModel<ManagerNetworkModelsRespawn>(aggregator);
        RegisterManagerModel<ManagerNetworkModelsWeapons>(aggregator);
        RegisterManagerModel<ManagerNetworkModelsCharacters>(aggregator);
        RegisterManagerModel<ManagerNetworkModelsRoles>(aggregator);
        RegisterManagerModel<ManagerNetworkModelGlobalGameData>(aggregator);
        RegisterManagerModel<ManagerNetworkModelsProjectiles>(aggregator);
        RegisterManagerModel<ManagerNetworkModelsMapObject>(aggregator);
    }

    /// <summary>Creates the manager at once, so that the snapshot is complete before any service starts.</summary>
    protected void RegisterManagerModel<T>(AggregatorManagersNetworkModels aggregator)
        where T : class, IManagerNetworkModels
    {
        Container.Single<T>().AsAll();
        aggregator.RegisterManager(Container.Resolve<T>());
    }

    void InitializeContainer()
    {
        try
        {
            Container.Start();
        }
        catch (Exception exception)
        {
            _errorHandler.Process(exception);
            throw;
        }
    }

    void HandleCoroutineManagerError(object sender, Exception exception) => _errorHandler.Process(exception);

    void HandleRoomCompleted(object sender, GameEventArgs args) => RoomCompleted.Value = true;
}
