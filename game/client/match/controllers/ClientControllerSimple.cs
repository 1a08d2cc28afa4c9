namespace Game.Match;

/// <summary>A scene component that shows one model. Its subscriptions and routines end with <see cref="Uninit"/>.</summary>
public abstract class ClientControllerSimple<TModel> : Component
    where TModel : class, IModel
{
    public SubscribeAggregator SubscribeAggregator { get; } = new();

    /// <summary>Created by the first <see cref="Init"/> and reused afterwards.</summary>
    public ProcessAggregator ProcessAggregator { get; private set; } = null!;

    public TModel Model { get; private set; } = null!;

    [Inject]
    public Container Container { get; set; } = null!;

    public float DeltaTime => CoroutineManager.TimeProvider!.deltaTime;

    [Inject]
    protected ICoroutineManager CoroutineManager { get; set; } = null!;

    [Inject]
    protected IErrorHandler ErrorHandler { get; set; } = null!;

    public void Init(IModel? model)
    {
        ProcessAggregator ??= new(ErrorHandler, CoroutineManager);
        SetModel(model);
        CustomInit();
    }

    public virtual void Uninit()
    {
        try
        {
            CustomUninit();
        }
        finally
        {
            ProcessAggregator?.Uninit();
            SubscribeAggregator.Unsubscribe();
        }
    }

    public void SetModel(IModel? model) => Model = Cast<TModel>(model, "Set uncorrect model in view:");

    public void Inject(object target) => Container.Inject(target);

    protected virtual void CustomInit() { }

    /// <summary>Runs while the routines and state machines are still alive.</summary>
    protected virtual void CustomUninit() { }

    private protected T Cast<T>(object? value, string complaint)
    {
        try
        {
            return (T)value!;
        }
        catch (InvalidCastException exception)
        {
            throw new ArgumentException(complaint + Object.Name, exception);
        }
    }
}
