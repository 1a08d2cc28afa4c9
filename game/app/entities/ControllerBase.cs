/*
 * Gives entity controllers their life cycle and ties everything they start to it. A controller
 * needs its injected members and its model, and where it has them its definition and transform,
 * before Init; Uninit then ends its processes, subscriptions, tasks and inner controllers. Inner
 * controllers are created through a manager and recorded here with a handler that removes them
 * again. The derived classes add a typed definition and a place in the scene.
 */
using ApplicationSystems;
using Core.ErrorHandling;
using Engine;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using EngineCore.TaskSystem;
using Game.Definitions;

namespace Game.Match;

/// <summary>The base of all that drives an entity: what it listens to, runs and creates ends with it.</summary>
public abstract class ControllerBase<T> : IControllerModeled where T : class, IModel
{
    /// <summary>
    /// One removal handler for each living inner controller, in the order of creation.
    /// </summary>
    readonly OrderedDictionary<ID, Action> _innerControllersUninitHandlers = [];

    public SubscribeAggregator SubscribeAggregator { get; } = new();

    [Inject]
    protected ErrorHandler _errorHandler { get; set; } = null!;

    [Inject]
    protected ICoroutineManager _coroutineManager { get; set; } = null!;

    [Inject]
    protected ITaskManagersHolder TaskManagersHolder { get; set; } = null!;

    /// <summary>Made when the controller is initialised, unless it has one by then.</summary>
    public ProcessAggregator ProcessAggregator { get; set; } = null!;

    public virtual T Model { get; private set; } = null!;

    /// <summary>Seconds of the battle's current step.</summary>
    public float DeltaTime => _coroutineManager.TimeProvider!.deltaTime;

    /// <summary>Seconds of the battle.</summary>
    public float Time => _coroutineManager.TimeProvider!.time;

    /// <summary>
    /// A model of the wrong type fails here with InvalidCastException, not later on first use.
    /// </summary>
    public virtual void Set(IModel model) => Model = (T)model;

    public virtual void Init()
    {
        // Keeps an aggregator assigned beforehand. It needs the injected members, and it must
        // exist before CustomInit so that overrides can start processes.
        ProcessAggregator ??= new ProcessAggregator(_errorHandler, _coroutineManager);
        CustomInit();
    }

    /// <summary>
    /// CustomUninit comes last, so an override still has the model but no longer any inner
    /// controllers.
    /// </summary>
    public virtual void Uninit()
    {
        var release = new Release();
        release.Try(controller => controller.ProcessAggregator.Uninit(), this);
        release.Try(controller => controller.SubscribeAggregator.Unsubscribe(), this);
        release.Try(controller => controller.TaskManagersHolder.DisposeTaskManagers(controller), this);
        // Takes the oldest child until none is left, since each removal changes the dictionary and
        // would break an enumeration.
        while (_innerControllersUninitHandlers.Count > 0)
            release.Try(id => RemoveInnerController(id), _innerControllersUninitHandlers.GetAt(0).Key);
        release.Try(controller => controller.CustomUninit(), this);
        try
        {
            release.RaiseFirstError();
        }
        catch (Exception exception)
        {
            // Callers get an ArgumentException, with the first error as its inner exception.
            throw new ArgumentException("Uninit exception: ", exception);
        }
    }

    /// <summary>A child whose entity the players see. It ends with this controller.</summary>
    public IControllerDef CreateInnerController(IManagerController manager, string definitionId, Action<IControllerDef>? hookBeforeInit = null) =>
        Adopt(manager, manager.CreateNetworkController(definitionId, hookBeforeInit));

    /// <summary>
    /// The child is adopted before the cast, so one of the wrong type throws here but still ends
    /// with this controller.
    /// </summary>
    public C CreateInnerController<C>(IManagerController manager, string definitionId, Action<IControllerDef>? hookBeforeInit = null) where C : class, IControllerDef =>
        (C)CreateInnerController(manager, definitionId, hookBeforeInit);

    /// <summary>A child whose entity only the server knows.</summary>
    public C CreateInnerLocalController<C>(IManagerController manager, string definitionId, Action<IControllerDef>? hookBeforeInit = null) where C : class, IControllerDef =>
        (C)Adopt(manager, manager.CreateLocalController(definitionId, hookBeforeInit));

    /// <summary>
    /// An unknown id throws, so the result is never false. The entry goes before its handler runs,
    /// so a failing handler is not called a second time by Uninit.
    /// </summary>
    public bool RemoveInnerController(ID id)
    {
        if (!_innerControllersUninitHandlers.Remove(id, out var uninit))
            throw new KeyNotFoundException($"{GetType().Name} has no inner controller {id}");
        uninit();
        return true;
    }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }

    /// <summary>
    /// The handler captures the id as it is now. A second child with the same id makes Add throw.
    /// </summary>
    IControllerDef Adopt(IManagerController manager, IControllerDef controller)
    {
        var id = controller.ID;
        _innerControllersUninitHandlers.Add(id, () => manager.RemoveController(id));
        return controller;
    }
}

/// <summary>Drives an entity that a definition describes.</summary>
public abstract class ControllerBaseDefinitions<T, TDef> : ControllerBase<T>, IControllerDef where T : class, IModel where TDef : class
{
    public virtual ID ID => Model.ID;

    /// <summary>
    /// TDef is only known to be a class, so the untyped view needs a cast, which fails if the
    /// definition's class does not implement IDefinition.
    /// </summary>
    IDefinition IControllerDef.Definition => (IDefinition)Definition;

    public virtual TDef Definition { get; private set; } = null!;

    /// <summary>
    /// Definition is assigned first, so an override of SetDefinition can already use the typed
    /// property.
    /// </summary>
    public virtual void Set(IDefinition definition)
    {
        Definition = (TDef)definition;
        SetDefinition(definition);
    }

    protected virtual void SetDefinition(IDefinition definition) { }
}

/// <summary>Drives an entity that stands in the scene.</summary>
public abstract class ControllerMapObject<T, TDef> : ControllerBaseDefinitions<T, TDef>, IControllerMapObject where T : class, IModel where TDef : class
{
    public virtual Transform Root { get; private set; } = null!;

    /// <summary>
    /// Root is null until this is called.
    /// </summary>
    public virtual void SetTransform(Transform transform) => Root = transform;
}
