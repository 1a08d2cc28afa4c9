using EngineCore.TaskSystem;

namespace App;

/// <summary>Makes controllers, and keeps them until they are removed.</summary>
public interface IManagerLogicController : IInitializable, IDisposable
{
    /// <summary>A new controller, not yet initialised.</summary>
    T CreateController<T>()
        where T : class, ILogicController;

    /// <summary>Disposes the controller if it is held here.</summary>
    void RemoveController(ILogicController controller);
}

public abstract class ManagerControllerBase : IManagerLogicController
{
    /// <summary>The controllers in creation order, each keyed by itself.</summary>
    public OrderedDictionary<object, ILogicController> Controllers { get; } = [];

    public SubscribeAggregator SubscribeAggregator { get; } = new();

    public virtual T CreateController<T>()
        where T : class, ILogicController
    {
        var controller = Create<T>();
        AddController(controller);
        return controller;
    }

    public void AddController(ILogicController controller) => Controllers.Add(controller, controller);

    public virtual void RemoveController(ILogicController controller)
    {
        var release = new Release();
        if (Controllers.Remove(controller))
            release.Try(held => held.Dispose(), controller);
        release.Try(CustomRemoveController, controller);
        release.RaiseFirstError();
    }

    public virtual void Initialize() => CustomInit();

    public virtual void Dispose()
    {
        var release = new Release();
        release.Try(manager => manager.CustomUninit(), this);
        // A controller removes its inner ones, which are held here too.
        while (Controllers.Count > 0)
        {
            var controller = Controllers.GetAt(0).Value;
            Controllers.RemoveAt(0);
            release.Try(held => held.Dispose(), controller);
        }
        release.Try(manager => manager.SubscribeAggregator.Unsubscribe(), this);
        release.RaiseFirstError();
    }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }

    protected abstract T Create<T>()
        where T : class, ILogicController;

    protected virtual void CustomRemoveController(ILogicController controller) { }
}
