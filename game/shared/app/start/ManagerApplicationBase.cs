using Core.ErrorHandling;
using Core.Serialization;
using EngineCore.Pool;
using EngineCore.TaskSystem;

namespace App;

/// <summary>The composition root of a role: makes the services that every role has, then those that the role adds, and starts them in this order.</summary>
public abstract class ManagerApplicationBase(World world) : IInitializable, IDisposable
{
    /// <summary>Longer than a link waits for its peer before it closes.</summary>
    const double SecondsToCloseLinks = 5;

    protected readonly ErrorHandler _errorHandler = new();
    protected CoroutineManager _coroutineManager = null!;
    protected ISerializer _serializer = null!;
    protected TaskManagersHolder _taskManagersHolder = null!;
    protected PoolManager _poolManager = null!;

    public World World { get; } = world;

    public Container Container { get; } = new();

    public Global Global { get; } = new();

    /// <summary>The exception that made the application fail to start, run or shut down.</summary>
    public Exception? Failure { get; protected set; }

    public virtual void Initialize()
    {
        AddCommonBindings();
        AddBindingsInContext();
        InitializeContainer();
        LoggerApplication.LogDebug("Application Initialize");
    }

    public virtual void Dispose()
    {
        try
        {
            Container.Stop();
        }
        catch (Exception exception)
        {
            Fail(exception);
        }
        Container.UnbindAll();
        World.Error -= HandleWorldError;
        _coroutineManager?.StartCoroutine(DetachScheduler());
        LoggerApplication.LogDebug("Application Dispose");
    }

    /// <summary>Reports a fatal error. The role decides what happens next.</summary>
    public virtual void Fail(Exception exception)
    {
        Failure ??= exception;
        _errorHandler.Process(exception);
    }

    /// <summary>Binds the role's services. The common ones are already available.</summary>
    protected virtual void AddBindingsInContext() { }

    void AddCommonBindings()
    {
        Container.Given(World);
        Container.Given(this);
        Container.Given(Global);
        Container.Given(_poolManager = new PoolManager());
        Container.Given(EngineComponentLateUpdateTimeProvider.Of(World));
        Container.Given(EngineComponentFixedUpdateTimeProvider.Of(World));

        _errorHandler.RegisterProcessor(new SelfExceptionProcessor());
        _errorHandler.RegisterProcessor(new LogExceptionProcessor(World.Host.Console));
        World.Error += HandleWorldError;
        _coroutineManager = new CoroutineManager { TimeProvider = EngineComponentTimeProvider.Of(World) };
        _coroutineManager.OnError += HandleCoroutineManagerError;
        _taskManagersHolder = new TaskManagersHolder(_coroutineManager, _errorHandler);
        _serializer = new JsonSerializer(StoredTypes.All);
        var definitionHolderManual = new DefinitionHolderManual([]);
        var definitionHolderProject =
            World.Resources.Load<DefinitionHolderProject>("DefinitionHolder")
            ?? throw new InvalidOperationException("There is no resource \"DefinitionHolder\"");

        Container.Given(definitionHolderManual);
        Container.Given<IErrorHandler>(_errorHandler).AsSelf();
        Container.Given(_serializer);
        Container.Given<ICoroutineManager>(_coroutineManager);
        Container.Single<ResourceHolder>().As<IResourceHolder>();
        Container.Given(_taskManagersHolder).AsInterfaces();
        Container.Given(new DefinitionAggregator(definitionHolderProject, definitionHolderManual)).AsInterfaces();
        Container.New<ProcessAggregator>().As<IProcessAggregator>();
    }

    void InitializeContainer()
    {
        LoggerApplication.LogDebug("Application InitializeContainer");
        try
        {
            Container.Start();
        }
        catch (Exception exception)
        {
            Fail(exception);
        }
    }

    /// <summary>
    /// Stops the application's routines once its links are closed. Without this, a world that runs on with other applications, such as
    /// bots, would keep stepping them.
    /// </summary>
    IEnumerator DetachScheduler()
    {
        yield return new CoroutineSystemWaitForSeconds(SecondsToCloseLinks);
        _coroutineManager.TimeProvider = null;
    }

    void HandleCoroutineManagerError(object sender, Exception exception) => _errorHandler.Process(exception);

    void HandleWorldError(Exception exception, Component? source) => _errorHandler.Process(exception);
}
