/*
 * Gives the controllers of a battle a common life: they receive a model, start, run what belongs
 * to them and take it all down again. The model comes through Set, and injection must have filled
 * the services before Init, which makes the process aggregator and then calls CustomInit. Children
 * are made by a manager and remembered under their ID together with that manager, so that Uninit
 * can hand each one back to it. The two derived classes add a typed definition and a transform in
 * the scene.
 */
using ApplicationSystems;
using Core.ErrorHandling;
using Engine;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using EngineCore.TaskSystem;
using Game.Definitions;

namespace Game.Match;

/// <summary>What it listens to, runs and creates through itself ends with it.</summary>
public abstract class ControllerBase<T> : IControllerModeled where T : class, IModel
{
    /// <summary>Where each child lives, in the order in which they came.</summary>
    readonly OrderedDictionary<ID, IManagerController> _innerControllers = [];

    [Inject]
    IErrorHandler _errorHandler = null!;

    [Inject]
    ICoroutineManager _coroutineManager = null!;

    [Inject]
    public ITaskManagersHolder TaskManagersHolder { get; set; } = null!;

    public SubscribeAggregator SubscribeAggregator { get; } = new();

    /// <summary>Made by <see cref="Init"/> unless it has one.</summary>
    public ProcessAggregator ProcessAggregator { get; set; } = null!;

    public T Model { get; private set; } = null!;

    /// <summary>Seconds of the battle's current step.</summary>
    protected float DeltaTime => _coroutineManager.TimeProvider!.deltaTime;

    /// <summary>Seconds of the battle so far.</summary>
    protected float Time => _coroutineManager.TimeProvider!.time;

    /// <summary>
    /// Throws if the model is not a T, so a controller paired with the wrong kind of model fails
    /// here and not later on.
    /// </summary>
    public void Set(IModel model) => Model = (T)model;

    public void Init()
    {
        // An aggregator that was assigned before Init is kept. It has to exist before CustomInit,
        // which may already start processes on it.
        ProcessAggregator ??= new(_errorHandler, _coroutineManager);
        CustomInit();
    }

    /// <summary>Ends everything, whatever fails on the way; then the first failure is raised.</summary>
    public void Uninit()
    {
        // The order matters: processes and subscriptions end first, so they no longer act on
        // children that are being removed. CustomUninit comes last and finds the model still set.
        var release = new Release();
        release.Try(controller => controller.ProcessAggregator?.Uninit(), this);
        release.Try(controller => controller.SubscribeAggregator.Unsubscribe(), this);
        release.Try(controller => controller.TaskManagersHolder.DisposeTaskManagers(controller), this);
        while (_innerControllers.Count > 0)
            release.Try(id => RemoveInnerController(id), _innerControllers.GetAt(0).Key);
        release.Try(controller => controller.CustomUninit(), this);
        try
        {
            // Raised only after every step has been tried. The caller gets it as the inner
            // exception of an ArgumentException.
            release.RaiseFirstError();
        }
        catch (Exception exception)
        {
            throw new ArgumentException("Uninit exception: ", exception);
        }
    }

    /// <summary>A child that the clients hear of.</summary>
    protected C CreateInnerController<C>(IManagerController manager, string definitionId, Action<IControllerDef>? hookBeforeInit = null) where C : class =>
        Keep<C>(manager, manager.CreateNetworkController(definitionId, hookBeforeInit));

    /// <summary>A child that only the server knows.</summary>
    protected C CreateInnerLocalController<C>(IManagerController manager, string definitionId, Action<IControllerDef>? hookBeforeInit = null) where C : class =>
        Keep<C>(manager, manager.CreateLocalController(definitionId, hookBeforeInit));

    protected void RemoveInnerController(ID id)
    {
        // The entry goes before the manager is called. If the manager throws, the child is already
        // forgotten, and the loop in Uninit still comes to its end.
        if (!_innerControllers.Remove(id, out var manager))
            throw new KeyNotFoundException($"{GetType().Name} has no inner controller with id: {id}");
        manager.RemoveController(id);
    }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }

    C Keep<C>(IManagerController manager, IControllerDef controller) where C : class
    {
        // Kept before the cast: if the controller is not a C, the cast throws, but Uninit still
        // finds the child and removes it.
        _innerControllers.Add(controller.ID, manager);
        return (C)controller;
    }
}

public abstract class ControllerBaseDefinitions<T, TDef> : ControllerBase<T>, IControllerDef where T : class, IModel where TDef : class
{
    /// <summary>
    /// Taken from the model, so it can be read only after the model has been set.
    /// </summary>
    public ID ID => Model.ID;

    public TDef Definition { get; private set; } = null!;

    IDefinition IControllerDef.Definition => (IDefinition)Definition;

    public void Set(IDefinition definition)
    {
        Definition = (TDef)definition;
        // The hook runs when Definition is already assigned, so an override may use either the
        // property or the argument.
        SetDefinition(Definition);
    }

    protected virtual void SetDefinition(TDef definition) { }
}

public abstract class ControllerMapObject<T, TDef> : ControllerBaseDefinitions<T, TDef>, IControllerMapObject where T : class, IModel where TDef : class
{
    public Transform Root { get; private set; } = null!;

    public void SetTransform(Transform transform) => Root = transform;
}
