/*
 * Runs the life of a screen from its controller to its teardown. Each CreateDialog initialises a
 * controller through InitController and hands it to Show, which takes a widget from its pool,
 * initialises the view with the controller's model and adds an entry to _historyModel. Closing,
 * broadcasts and the search for the current screen all work from that shared history. A
 * controller's OnClose leads through HandleClose to CloseGuiController, which ends controller and
 * view and removes the entry. A failed opening is rolled back by Undo, whereas teardown collects
 * its errors and raises the first at the end.
 */
using Core.Logging;
using EngineCore.TaskSystem;

namespace EngineCore.GuiSystem;

public class LoggerGui : Logger<LoggerGui>;

/// <summary>Creates the controller, model and view of a screen, keeps the history of open screens and tears them down.</summary>
public partial class GuiFactory
{
    readonly GUIManagerContext _context;
    readonly GUIHistoryModel _historyModel = new();
    /// <summary>
    /// One delegate instance serves all controllers, for subscribing and unsubscribing alike.
    /// </summary>
    readonly EventHandler _handleClose;

    public GuiFactory(GUIManagerContext context)
    {
        _context = context;
        _handleClose = HandleClose;
        // The visualizer gets the history while it is still empty, so it can follow the events
        // from the first screen on.
        context.Visualizer.Init(_historyModel);
    }

    /// <summary>All open screens, the oldest first.</summary>
    public ControllersHistory GetHistory() => _historyModel.AllControllersHistory;

    /// <summary>The controller is initialised before its view exists. If anything fails, nothing of the screen is left.</summary>
    public TController CreateDialog<TController, TView, TModel>(
        ViewDescription viewDescription,
        TModel model,
        ShowDialogOptions options,
        GUIControllerInitialParams? controllerInitParams = null,
        GUIViewInitialParams? viewInitParams = null
    )
        where TController : GUIControllerBase<TModel>, new()
        where TView : ViewGuiBase<TModel>
        where TModel : ViewModelGuiBase, new()
    {
        // If this throws, Show is not reached and no widget has been taken from a pool.
        var controller = CreateController<TController, TModel>(null, model, controllerInitParams);
        Show<TView>(controller, viewDescription, options, viewInitParams);
        return controller;
    }

    public TController CreateDialog<TController>(
        ViewDescription viewDescription,
        ShowDialogOptions options,
        GUIControllerInitialParams? controllerInitParams
    )
        where TController : IGuiViewController, new()
    {
        var controller = new TController();
        // The controller makes its own model, so callers need not name the model type.
        InitController(controller, null, controller.CreateModel(), controllerInitParams);
        // The view type is not known here, so a plain Component is requested and Show looks for
        // the view on it.
        Show<Component>(controller, viewDescription, options, null);
        return controller;
    }

    public IGuiViewController CreateDialog(Type controllerType, Type modelType, ViewDescription viewDescription, ShowDialogOptions options)
    {
        var controller = CreateController(null, controllerType, modelType);
        Show<Component>(controller, viewDescription, options, null);
        return controller;
    }

    /// <summary>
    /// Adds nothing to the history. Unless Show follows, as for an inner controller, an OnClose
    /// from this controller finds no screen and has no effect.
    /// </summary>
    public TController CreateController<TController, TModel>(
        IGuiViewController? parent,
        TModel model,
        GUIControllerInitialParams? controllerInitParams = null
    )
        where TController : GUIControllerBase<TModel>, new()
        where TModel : ViewModelGuiBase, new()
    {
        var controller = new TController();
        InitController(controller, parent, model, controllerInitParams);
        return controller;
    }

    public IGuiViewController CreateController(
        IGuiViewController? parent,
        Type controllerType,
        Type modelType,
        GUIControllerInitialParams? controllerInitParams = null
    )
    {
        // Both types need a public parameterless constructor, and must derive from
        // ViewModelGuiBase and implement IGuiViewController respectively; otherwise this throws
        // before anything is subscribed.
        var model = (ViewModelGuiBase)Activator.CreateInstance(modelType)!;
        var controller = (IGuiViewController)Activator.CreateInstance(controllerType)!;
        InitController(controller, parent, model, controllerInitParams);
        return controller;
    }

    public void Inject(object target) => _context.Container.Inject(target);

    /// <summary>The newest screen whose template is not in the list.</summary>
    public DialogHistoryContainer GetCurrentView(IReadOnlyCollection<string> ignoreList)
    {
        // With A, B and C opened in that order and C's template in the list, the result is B. If
        // no screen is left over, or none is open, the method throws instead of returning null.
        for (var node = GetHistory().History.Last; node is not null; node = node.Previous)
            if (!ignoreList.Contains(node.Value.ViewDescription.PathToTemplate))
                return node.Value;
        throw new ArgumentException($"Not find LastView ignoreElems:{ignoreList.Count}");
    }

    /// <summary>Offers a request to all screens, the oldest first.</summary>
    public bool BroadcastRequest(IComponentRequest request)
    {
        try
        {
            // The first controller that handles the request ends the walk, so newer screens do not
            // see it; false means that none took it.
            for (var node = GetHistory().History.First; node is not null; node = node.Next)
                if (node.Value.Controller.Handle(request))
                    return true;
            return false;
        }
        catch (Exception exception)
        {
            throw new ArgumentException($"Component request:{request} exception", exception);
        }
    }

    public void CloseAll()
    {
        // Gathers errors until the end, so one screen that fails to close does not keep the rest
        // open.
        var release = new Release();
        // A screen that ends may close or open others; those it opens stay.
        foreach (var entry in GetHistory().History.ToArray())
            if (GetHistory().History.Contains(entry))
                release.Try(CloseGuiController, entry.Controller);
        // If a screen was opened during the loop, the history is not empty; clearing it would drop
        // that screen without a teardown, so OnAllHistoryClear is not raised either.
        if (GetHistory().History.Count == 0)
            release.Try(static history => history.ClearAllHistory(), _historyModel);
        release.RaiseFirstError();
    }

    public void CloseCurrentGuiController()
    {
        if (GetHistory().History.Last is { } newest)
            CloseGuiController(newest.Value.Controller);
    }

    /// <summary>Does nothing to a controller that is no open screen, such as an inner one, or whose screen is closing already.</summary>
    public void CloseGuiController(IGuiViewController controller)
    {
        var node = GetHistory().History.First;
        while (node is not null && node.Value.Controller != controller)
            node = node.Next;
        if (node is not { Value: { IsClosing: false } entry })
            return;
        // Set before any teardown code runs, so a Close raised by that code returns at the check
        // above instead of starting a second teardown.
        entry.IsClosing = true;
        LoggerGui.LogDebug($"Screen closed: {entry.ViewDescription.PathToTemplate}");
        controller.OnClose -= _handleClose;
        // Each step below is tried even if an earlier one failed, so an error in the controller's
        // Uninit still lets the view be disposed of and the entry leave the history.
        var release = new Release();
        release.Try(static controller => controller.Uninit(), controller);
        release.Try(DisposeView, entry.View.WidgetComponent);
        release.Try(static view => view.Uninit(), entry.View);
        release.Try(_historyModel.RemoveHistory, entry);
        release.RaiseFirstError();
    }

    /// <summary>Reports that a child was added to a screen.</summary>
    public void AddInnerView(IGuiView viewRoot, EngineObject childObject)
    {
        // Only the root view of a screen matches; for an inner view the walk ends without raising
        // an update.
        for (var node = GetHistory().History.First; node is not null; node = node.Next)
            if (node.Value.View == viewRoot)
            {
                _historyModel.UpdateHistory(node.Value);
                return;
            }
    }

    /// <summary>Screens in the 3D layer neither block nor darken the canvas.</summary>
    public static ShowDialogOptions ValidateShowOptions(ShowDialogOptions options)
    {
        // Both flags are overridden whatever the caller chose; options for other layers pass
        // unchanged.
        if (options.Layer == UILayers.Layer3D)
            options.BlockOtherArea = options.FadeBackground = false;
        return options;
    }

    void Show<TWidget>(
        IGuiViewController controller,
        ViewDescription viewDescription,
        ShowDialogOptions options,
        GUIViewInitialParams? viewInitParams
    )
        where TWidget : Component
    {
        // These two record how far the opening got. Both are null if CreateWidget failed, only the
        // widget is set if InitView failed, and both are set once AddHistory is reached.
        Component? widget = null;
        DialogHistoryContainer? entry = null;
        try
        {
            options = ValidateShowOptions(options);
            widget = CreateWidget<TWidget>(viewDescription.PathToTemplate);
            // The view is the widget itself or another component on the same object. A template
            // with neither fails here, and the rollback returns the widget to its pool.
            var view =
                widget as IGuiView
                ?? widget.Object.Get<IGuiView>()
                ?? throw new ExceptionGUIManager($"Requested view type not found at widget. Path: {viewDescription.PathToTemplate}");
            // From here on the rollback disposes of the view's own component, the same one that
            // CloseGuiController uses.
            widget = view.WidgetComponent;
            InitView(view, null, controller.ViewModel, true, options.Layer, viewInitParams);
            // Assigned before AddHistory, so that if a listener of OnAddHistory throws, the
            // rollback knows the entry and can remove it again.
            entry = new DialogHistoryContainer(viewDescription, controller, view, options);
            _historyModel.AddHistory(entry);
            LoggerGui.LogDebug($"Screen opened: {viewDescription.PathToTemplate}");
        }
        catch (Exception exception)
        {
            Undo(
                exception,
                static (factory, undone) =>
                {
                    undone.controller.OnClose -= factory._handleClose;
                    undone.controller.Abandon();
                    // Without an entry the view either was never initialised or was already
                    // cleaned up by InitView, so it must not be abandoned here a second time.
                    if (undone.entry is { } entry)
                    {
                        factory.DisposeInnerViews(entry.View);
                        entry.View.Abandon();
                        factory._historyModel.RemoveHistory(entry);
                    }
                    if (undone.widget is { } widget)
                        factory._context.ViewSpawner.DisposeItem(widget);
                },
                (controller, widget, entry)
            );
            throw;
        }
    }

    void InitController(
        IGuiViewController controller,
        IGuiViewController? parent,
        ViewModelGuiBase model,
        GUIControllerInitialParams? controllerInitParams
    )
    {
        controller.OnClose += _handleClose;
        try
        {
            controller.Init(parent, model, this, controllerInitParams);
        }
        catch (Exception exception)
        {
            controller.OnClose -= _handleClose;
            // Show has its own rollback but is not reached after this failure, so the controller
            // is abandoned here.
            Undo(exception, static (_, controller) => controller.Abandon(), controller);
            throw;
        }
    }

    /// <summary>Rolls back a failed step. If the rollback fails too, both errors are raised.</summary>
    void Undo<T>(Exception cause, Action<GuiFactory, T> undo, T done)
    {
        try
        {
            undo(this, done);
        }
        catch (Exception exception)
        {
            // Carries the first error along, which the one from the rollback would otherwise
            // replace. If the rollback succeeds, the caller's own throw passes on the first error
            // alone.
            throw new AggregateException(cause, exception);
        }
    }

    void HandleClose(object? sender, EventArgs args)
    {
        // The screen is found by its controller, so a controller has to raise OnClose with itself
        // as the sender.
        if (sender is not IGuiViewController controller)
            throw new ExceptionGUIManager($"Close GuiController. Sender is not {typeof(IGuiViewController)}. Sender: {sender}");
        CloseGuiController(controller);
    }
}
