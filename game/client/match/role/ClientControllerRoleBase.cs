/*
 * Holds what a role controller needs to run: injected services, a model, and aggregators for
 * processes and subscriptions that Uninit shuts down.
 */
namespace Game.Match;

/// <summary>A controller that is no scene component and creates its own model.</summary>
public abstract class ClientControllerRoleBase<TModel>
    where TModel : new()
{
    public SubscribeAggregator SubscribeAggregator { get; } = new();
    public ProcessAggregator ProcessAggregator { get; private set; } = null!;
    public TModel Model { get; private set; } = default!;

    [Inject]
    public Container Container { get; set; } = null!;

    [Inject]
    public ICoroutineManager CoroutineManager { get; set; } = null!;

    [Inject]
    public IErrorHandler ErrorHandler { get; set; } = null!;

    public virtual void Init()
    {
        // A repeated Init replaces the model but keeps the process aggregator of the first call,
        // so the injected services must be set before that call.
        Model = new();
        ProcessAggregator ??= new(ErrorHandler, CoroutineManager);
    }

    public virtual void Uninit()
    {
        ProcessAggregator.Uninit();
        SubscribeAggregator.Unsubscribe();
    }
}
