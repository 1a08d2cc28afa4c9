using EngineCore.TaskSystem;

namespace App;

public interface ILogicController : IInitializable, IDisposable;

/// <summary>The base of application and screen logic. Its processes, subscriptions and inner controllers are released with it.</summary>
public abstract class LogicControllerBase : ILogicController
{
    public SubscribeAggregator SubscribeAggregator { get; } = new();

    public ControllerAggregator ControllerAggregator { get; } = new();

    /// <summary>The controller's own process aggregator, injected by the container.</summary>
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
