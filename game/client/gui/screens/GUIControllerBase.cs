/*
 * Carries a controller through its life and links controllers into a tree. Init stores the model
 * and parent, injects dependencies and then runs the hooks; Uninit runs CustomUninit and then
 * Abandon, which ends the inner controllers and clears the state. Inner controllers live until
 * they are removed or their owner ends. Requests go down the tree until one controller handles
 * them. Close releases nothing itself: it raises OnClose, and a listener has to do the teardown.
 */
using EngineCore.TaskSystem;

namespace EngineCore.GuiSystem;

/// <summary>
/// The logic of a screen or a part of one. It shares only the view model with its view. Its processes and inner controllers are released
/// with it.
/// </summary>
public abstract class GUIControllerBase<TGuiViewModel> : IGuiViewController
    where TGuiViewModel : ViewModelGuiBase, new()
{
    /// <summary>
    /// Kept in order of creation, which is also the order in which they are asked to handle
    /// requests and are released.
    /// </summary>
    readonly List<IGuiViewController> _innerControllers = [];
    GuiFactory _guiFactory = null!;
    GUIControllerInitialParams? _initParams;
    TGuiViewModel? _viewModel;

    public event Action? OnInit;
    public event Action? OnUninit;
    public event EventHandler? OnClose;

    /// <summary>The parent controller; null for a dialog.</summary>
    public IGuiViewController? Parent { get; private set; }

    /// <summary>Available between <see cref="Init"/> and <see cref="Uninit"/>.</summary>
    public TGuiViewModel ViewModel => _viewModel!;

    ViewModelGuiBase IGuiViewController.ViewModel => ViewModel;

    ViewModelGuiBase IGuiViewController.CreateModel() => new TGuiViewModel();

    public void Init(
        IGuiViewController? parent,
        ViewModelGuiBase model,
        GuiFactory guiFactory,
        GUIControllerInitialParams? controllerInitParams
    )
    {
        if (model is null)
            throw new ExceptionGUIManager($"Controller type: {GetType().Name}, initialize ViewModel is NULL");
        // The cast throws if the model is of another type than this controller declares.
        _viewModel = (TGuiViewModel)model;
        Parent = parent;
        _guiFactory = guiFactory;
        _initParams = controllerInitParams;
        // The fields above are set and dependencies injected before the hooks run, so both hooks
        // can use the view model, the parent, the initial parameters and injected members, and can
        // create inner controllers.
        guiFactory.Inject(this);
        BeforeCustomInit();
        CustomInit();
        OnInit?.Invoke();
    }

    public void Uninit()
    {
        var release = new Release();
        // The hook runs first, while the view model, the parent and the inner controllers are
        // still in place. An error in it does not keep Abandon from running; it is raised at the
        // end.
        release.Try(static controller => controller.CustomUninit(), this);
        release.Try(static controller => controller.Abandon(), this);
        release.RaiseFirstError();
    }

    public void Abandon()
    {
        var release = new Release();
        // A controller that ends may remove others from the list.
        while (_innerControllers.Count > 0)
        {
            var inner = _innerControllers[0];
            // Taken out before it is ended, so the loop moves on even if Uninit throws, and the
            // same controller is not ended twice.
            _innerControllers.RemoveAt(0);
            release.Try(static inner => inner.Uninit(), inner);
        }
        _initParams = null;
        Parent = null;
        _viewModel = null;
        // Raised after the state is cleared, so listeners find ViewModel and Parent null and
        // should rely only on what they hold themselves.
        release.Try(static controller => controller.OnUninit?.Invoke(), this);
        release.RaiseFirstError();
    }

    public void Close() => OnClose?.Invoke(this, EventArgs.Empty);

    public virtual bool Handle(IComponentRequest request)
    {
        // The controller's own handling takes precedence; after that the first inner controller
        // that returns true ends the search, depth first.
        if (CustomHandle(request))
            return true;
        foreach (var inner in _innerControllers)
            if (inner.Handle(request))
                return true;
        return false;
    }

    protected virtual void BeforeCustomInit() { }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }

    /// <summary>Handles a request before the inner controllers are asked.</summary>
    protected virtual bool CustomHandle(IComponentRequest request) => false;

    /// <summary>
    /// The result is null both when no parameters were given and when they are of another type.
    /// </summary>
    protected T? GetInitialParams<T>()
        where T : GUIControllerInitialParams => _initParams as T;

    /// <summary>Creates an inner controller, with a new model if none is given.</summary>
    public TController CreateInnerController<TController, TModel>(
        TModel? model = null,
        GUIControllerInitialParams? controllerInitParams = null
    )
        where TController : GUIControllerBase<TModel>, new()
        where TModel : ViewModelGuiBase, new()
    {
        // The new controller joins the list only after its creation has succeeded, so one whose
        // creation throws is not released by this owner.
        var controller = _guiFactory.CreateController<TController, TModel>(this, model ?? new TModel(), controllerInitParams);
        _innerControllers.Add(controller);
        return controller;
    }

    public IGuiViewController CreateInnerController(
        Type controllerType,
        Type modelType,
        GUIControllerInitialParams? controllerInitParams = null
    )
    {
        var controller = _guiFactory.CreateController(this, controllerType, modelType, controllerInitParams);
        _innerControllers.Add(controller);
        return controller;
    }

    public void RemoveInnerController(IGuiViewController controller)
    {
        if (controller is null)
            throw new ExceptionGUIManager($"Removed controller can not be null. Owner controllerType: {GetType().Name}");
        // Only direct inner controllers can be removed here. Leaving the list before Uninit means
        // that the owner's own teardown will not end this controller again.
        if (!_innerControllers.Remove(controller))
            throw new ExceptionGUIManager(
                $"Controller owner: {GetType().Name}. Controller removed: {controller.GetType().Name} out in innerControllers list"
            );
        controller.Uninit();
    }
}
