/*
 * Gives a view subscriptions, processes and translated texts for as long as it is in use.
 * BeforeCustomInit creates the two aggregators at the first use and sets the texts; Release,
 * attached to OnUninit by the constructor, ends what they hold. The aggregator objects and the
 * list of texts stay in their fields, so a view that is initialised again reuses them.
 */
namespace EngineCore.GuiSystem;

/// <summary>
/// The base of the game's views. It translates its fixed texts at each use and releases its subscriptions and processes. One-time set-up
/// belongs in <see cref="CustomAwake"/>.
/// </summary>
public abstract class GuiViewShooterBase<TViewModel> : ViewGuiBase<TViewModel>
    where TViewModel : ViewModelGuiBase
{
    [Inject]
    readonly ManagerLocalization _localizationManager = null!;

    [Inject]
    readonly IErrorHandler _errorHandler = null!;

    [Inject]
    readonly ICoroutineManager _coroutineManager = null!;

    IProcessAggregator? _processAggregator;
    SubscribeAggregator? _subscribeAggregator;
    List<TextLocalizer>? _localizers;

    protected GuiViewShooterBase() => OnUninit += Release;

    /// <summary>
    /// Throws until BeforeCustomInit has run for the first time, so it cannot be used from
    /// CustomAwake if that runs earlier.
    /// </summary>
    protected IProcessAggregator ProcessAggregator => _processAggregator ?? throw TooEarly(nameof(ProcessAggregator));

    protected SubscribeAggregator SubscribeAggregator => _subscribeAggregator ?? throw TooEarly(nameof(SubscribeAggregator));

    /// <summary>
    /// Sealed, so that a subclass does its one-time set-up in CustomAwake.
    /// </summary>
    protected sealed override void Woken() => CustomAwake();

    protected virtual void CustomAwake() { }

    protected override void BeforeCustomInit()
    {
        base.BeforeCustomInit();
        _processAggregator ??= new ProcessAggregator(_errorHandler, _coroutineManager);
        _subscribeAggregator ??= new SubscribeAggregator();
        // The search below the view is done once and includes inactive objects, so texts that are
        // shown later are translated too. Localizers added below the view after this are not
        // found.
        if (_localizers is null)
            Object.GetAllBelow(_localizers = [], alsoInactive: true);
        foreach (var localizer in _localizers)
            localizer.SetText(_localizationManager.GetTranslate(localizer.LocalizeKey));
    }

    void Release()
    {
        // Both can still be null if the view is released before BeforeCustomInit has created them.
        _subscribeAggregator?.Unsubscribe();
        _processAggregator?.Uninit();
    }

    ExceptionGUIManager TooEarly(string what) =>
        new($"{what} is NULL. Maybe you use Awake in -{GetType().Name}- type. Please use override CustomAwake");
}
