using Core.ErrorHandling;
using EngineCore.TaskSystem;

namespace Game.Match;

/// <summary>The base of entity controllers. Its subscriptions, processes and inner controllers are released with it.</summary>
public abstract class ControllerBase<T> : IControllerModeled
    where T : class, IModel
{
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

    /// <summary>The length of the current battle step, in seconds.</summary>
    public float DeltaTime => _coroutineManager.TimeProvider!.deltaTime;

    /// <summary>The battle time, in seconds.</summary>
    public float Time => _coroutineManager.TimeProvider!.time;

    public virtual void Set(IModel model) => Model = (T)model;

    public virtual void Init()
    {
        ProcessAggregator ??= new ProcessAggregator(_errorHandler, _coroutineManager);
        CustomInit();
    }

    public virtual void Uninit()
    {
        var release = new Release();
        release.Try(controller => controller.ProcessAggregator.Uninit(), this);
        release.Try(controller => controller.SubscribeAggregator.Unsubscribe(), this);
        release.Try(controller => controller.TaskManagersHolder.DisposeTaskManagers(controller), this);
        while (_innerControllersUninitHandlers.Count > 0)
            release.Try(id => RemoveInnerController(id), _innerControllersUninitHandlers.GetAt(0).Key);
        release.Try(controller => controller.CustomUninit(), this);
        try
        {
            release.RaiseFirstError();
        }
        catch (Exception exception)
        {
            throw new ArgumentException("Uninit exception: ", exception);
        }
    }

    /// <summary>Creates a child controller with a replicated model. It is removed with this controller.</summary>
    public C CreateInnerController<C>(IManagerController<C> manager, string definitionId, Action<C>? hookBeforeInit = null)
        where C : class, IControllerDef => Adopt(manager, manager.CreateNetworkController(definitionId, hookBeforeInit));

    /// <summary>Creates a child controller with a server-only model. It is removed with this controller.</summary>
    public C CreateInnerLocalController<C>(IManagerController<C> manager, string definitionId, Action<C>? hookBeforeInit = null)
        where C : class, IControllerDef => Adopt(manager, manager.CreateLocalController(definitionId, hookBeforeInit));

    public bool RemoveInnerController(ID id)
    {
        if (!_innerControllersUninitHandlers.Remove(id, out var uninit))
            throw new KeyNotFoundException($"{GetType().Name} has no inner controller {id}");
        uninit();
        return true;
    }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }

    C Adopt<C>(IManagerController<C> manager, C controller)
        where C : class, IControllerDef
    {
        var id = controller.ID;
        _innerControllersUninitHandlers.Add(id, () => manager.RemoveController(id));
        return controller;
    }
}
