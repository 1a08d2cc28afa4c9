using EngineCore.TaskSystem;

namespace App;

/// <summary>The inner controllers of a controller, released with it in the order in which they came.</summary>
public class ControllerAggregator : IDisposable
{
    readonly OrderedDictionary<ILogicController, Action> _innerControllersUninit = [];

    public T AddInnerController<T>(T controller)
        where T : ILogicController => AddInnerController(controller, inner => inner.Dispose());

    public T AddInnerController<T>(T controller, Action<T> dispose)
        where T : ILogicController
    {
        _innerControllersUninit.Add(controller, () => dispose(controller));
        return controller;
    }

    /// <summary>A new controller, for its parent to set up and to initialise.</summary>
    public T CreateInnerController<T>(IManagerLogicController manager)
        where T : class, ILogicController => AddInnerController(manager.CreateController<T>(), inner => manager.RemoveController(inner));

    /// <summary>Creates an inner controller, sets it up and initialises it.</summary>
    public T StartInnerController<T>(IManagerLogicController manager, Action<T>? setUp = null)
        where T : class, ILogicController
    {
        var controller = CreateInnerController<T>(manager);
        setUp?.Invoke(controller);
        controller.Initialize();
        return controller;
    }

    public void RemoveInnerController(ILogicController controller)
    {
        if (!_innerControllersUninit.Remove(controller, out var uninit))
            throw new KeyNotFoundException($"{controller.GetType().Name} is not an inner controller of this one");
        uninit();
    }

    public virtual void Dispose()
    {
        var release = new Release();
        while (_innerControllersUninit.Count > 0)
            release.Try(RemoveInnerController, _innerControllersUninit.GetAt(0).Key);
        release.RaiseFirstError();
    }
}
