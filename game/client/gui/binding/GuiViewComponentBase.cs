namespace EngineCore.GuiSystem;

/// <summary>A piece of a view that shows, or feeds, the model component of the same key.</summary>
public interface IGuiViewComponent
{
    string ID { get; set; }

    /// <summary>True while the model has a component of its key and of the type that it shows.</summary>
    bool IsBound { get; }

    void Init(ModelComponentBase model, IProcessAggregator processAggregator);

    void Uninit();
}

/// <summary>
/// The base of view components. One is bound while its view is open and the model has its key; its subscriptions and routines end when it
/// is unbound.
/// </summary>
public abstract class GuiViewComponentBase<TModelComponent> : Component, IGuiViewComponent
    where TModelComponent : ModelComponentBase
{
    readonly List<ICoroutineProcessor> _routines = [];
    TModelComponent? _model;
    string? _otherModel;

    /// <summary>The key of the model component to bind to.</summary>
    public string ID { get; set; } = "";

    private protected SubscribeAggregator Subscriber { get; } = new();

    public bool IsBound => _model is not null;

    protected TModelComponent Model =>
        _model
        ?? throw new InvalidOperationException(
            _otherModel is null
                ? $"{this} is not bound"
                : $"{GetType().Name} can't show a {_otherModel}, only a {typeof(TModelComponent).Name}"
        );

    /// <summary>The view's process aggregator, available while the component is bound.</summary>
    protected IProcessAggregator ProcessAggregator { get; private set; } = null!;

    public void Init(ModelComponentBase model, IProcessAggregator processAggregator)
    {
        ProcessAggregator = processAggregator;
        _model = model as TModelComponent;
        _otherModel = _model is null ? model.GetType().Name : null;
        try
        {
            CustomInit();
        }
        catch (Exception exception)
        {
            throw new ArgumentException($"can't init component:{ID}/{Object.Name}", exception);
        }
    }

    public void Uninit()
    {
        try
        {
            CustomUninit();
        }
        finally
        {
            Subscriber.Unsubscribe();
            foreach (var routine in _routines)
                ProcessAggregator.UnregisterIEnumerateProcessor(routine);
            _routines.Clear();
            _model = null;
            ProcessAggregator = null!;
        }
    }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }

    protected void Listen<T>(IGameEvent<T> gameEvent, MessageHandler<T> handler) => Subscriber.ListenEvent(gameEvent, handler);

    /// <summary>Runs a routine every frame until it ends or the component is unbound.</summary>
    protected ICoroutineProcessor Run(IEnumerator routine)
    {
        var processor = ProcessAggregator.RegisterIEnumerateProcessor(routine);
        _routines.RemoveAll(static other => other.IsCompleted);
        _routines.Add(processor);
        return processor;
    }
}
