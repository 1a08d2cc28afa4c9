using Engine;
using EngineCore.Aggregators;
using EngineCore.TaskSystem;

namespace App;

public interface ILogicController : IInitializable, IDisposable;

/// <summary>A piece of application or screen logic. What it starts, listens to and creates through its aggregators ends with it.</summary>
public abstract class LogicControllerBase : ILogicController
{
    public SubscribeAggregator SubscribeAggregator { get; } = new();

    public ControllerAggregator ControllerAggregator { get; } = new();

    /// <summary>Its own, given by the container that makes the controller.</summary>
    [Inject]
    public IProcessAggregator? ProcessAggregator { get; set; }

    public virtual void Initialize() => CustomInit();

    /// <summary>Ends processes, subscriptions and inner controllers, in this order, then calls <see cref="CustomUninit"/>.</summary>
    public virtual void Dispose()
    {
        var release = new Release();
        release.Try(controller => controller.ProcessAggregator?.Uninit(), this);
        release.Try(controller => controller.SubscribeAggregator.Unsubscribe(), this);
        release.Try(controller => controller.ControllerAggregator.Dispose(), this);
        release.Try(controller => controller.CustomUninit(), this);
        release.RaiseFirstError();
    }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }
}
