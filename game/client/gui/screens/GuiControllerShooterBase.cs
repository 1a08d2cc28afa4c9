using Core.ErrorHandling;
using Core.EventSystem;
using Engine;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>Base of the game's screens: whatever it listens to and runs through its two aggregators ends with it.</summary>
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

    /// <summary>The user asks to close the screen. Whoever opened it listens.</summary>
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
