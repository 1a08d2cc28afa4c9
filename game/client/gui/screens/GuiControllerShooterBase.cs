namespace EngineCore.GuiSystem;

/// <summary>The base of the game's screen controllers. Its subscriptions and processes are released with it.</summary>
public abstract class GuiControllerShooterBase<TGuiViewModel> : GUIControllerBase<TGuiViewModel>
    where TGuiViewModel : ViewModelGuiBase, new()
{
    [Inject]
    readonly IErrorHandler _errorHandler = null!;

    [Inject]
    readonly ICoroutineManager _coroutineManager = null!;

    [Inject]
    readonly Container _container = null!;

    IProcessAggregator? _processAggregator;

    protected GuiControllerShooterBase() => OnUninit += Release;

    /// <summary>Raised when the user asks to close the screen. The screen's owner handles it.</summary>
    public GameEvent<GameEventArgs> OnCloseClick { get; } = new();

    protected SubscribeAggregator SubscribeAggregator { get; } = new();

    protected IProcessAggregator ProcessAggregator => _processAggregator ??= new ProcessAggregator(_errorHandler, _coroutineManager);

    protected Container Container => _container;

    void Release()
    {
        SubscribeAggregator.Unsubscribe();
        _processAggregator?.Uninit();
    }
}
