/*
 * Runs the life cycle of a pooled view and of the inner views it owns. Init checks the model,
 * stores its arguments, lets the factory inject into the view and then calls the hooks. Uninit
 * calls CustomUninit and then Abandon, which releases the inner views and clears the stored
 * references, so that Init can run again. The create methods and AddInnerView fill _innerViews,
 * while the remove methods and Abandon empty it. Creating or initialising inner views needs the
 * factory that Init stores, so CustomInit is the usual earliest place for it.
 */
using EngineCore.TaskSystem;

namespace EngineCore.GuiSystem;

/// <summary>
/// Displays a view model. Views are pooled, so <see cref="CustomUninit"/> must release whatever <see cref="CustomInit"/> sets up. Inner
/// views are released with their parent.
/// </summary>
public abstract class ViewGuiBase<TViewModel> : GUIWidget, IGuiView
    where TViewModel : ViewModelGuiBase
{
    /// <summary>
    /// Holds plain components as well as views, so release code must test for IGuiView before it
    /// calls Uninit.
    /// </summary>
    readonly List<Component> _innerViews = [];
    GuiFactory _guiFactory = null!;
    GUIViewInitialParams? _initParams;
    TViewModel? _viewModel;

    public event Action? OnInit;
    public event Action? OnUninit;
    public event EventHandler? OnCloseClick;

    public GUIWidget WidgetComponent => this;

    public IGuiView? Parent { get; private set; }

    /// <summary>
    /// The topmost view of the parent chain: if C has parent B and B has parent A, the root of C is
    /// A. A view without a parent is its own root.
    /// </summary>
    public IGuiView Root => Parent is null ? this : Climb(Parent);

    /// <summary>
    /// Turns true only after CustomInit and the OnInit handlers have finished, so it is still false
    /// while they run.
    /// </summary>
    public bool IsInited { get; private set; }

    public UILayers Layer { get; private set; }

    public IEnumerable<Component> InnerViews => _innerViews;

    /// <summary>Available while the view is initialised.</summary>
    protected TViewModel ViewModel => _viewModel!;

    /// <summary>Does nothing to a view that is initialised already.</summary>
    public void Init(
        IGuiView? parent,
        ViewModelGuiBase model,
        UILayers layer,
        bool isDynamicCreated,
        GuiFactory guiFactory,
        GUIViewInitialParams? viewInitialParams
    )
    {
        if (IsInited)
            return;
        // Checked before the cast, because the message for a wrong type calls GetType on the
        // model.
        if (model is null)
            throw new ExceptionGUIManager($"View model = NULL. View type: {GetType().Name}");
        // Accepts TViewModel and types derived from it. A rejected model throws before a field is
        // assigned, so the view keeps its earlier state.
        _viewModel =
            model as TViewModel
            ?? throw new ExceptionGUIManager(
                "Can not work with this type ViewModel",
                new InvalidCastException(
                    $"View type: '{GetType().Name}', can work only '{typeof(TViewModel).Name}' type and his derived types. Current set type: {model.GetType().Name}"
                )
            );
        Parent = parent;
        Layer = layer;
        IsDynamicCreated = isDynamicCreated;
        _guiFactory = guiFactory;
        _initParams = viewInitialParams;
        // Comes after the assignments and before both hooks, so the hooks can use the model, the
        // parent and whatever was injected.
        guiFactory.Inject(this);
        BeforeCustomInit();
        try
        {
            CustomInit();
        }
        catch (Exception exception)
        {
            // Adds the view type and object name, and keeps the cause as the inner exception.
            // IsInited stays false in this case, so a later Uninit returns at once, while Abandon
            // still releases what was set up.
            throw new ExceptionGUIManager($"{GetType().Name}. {Object.Name}. Exception in CustomInit", exception);
        }
        OnInit?.Invoke();
        IsInited = true;
    }

    public void Uninit()
    {
        if (!IsInited)
            return;
        var release = new Release();
        // CustomUninit runs first, while the model, the parent and the inner views are still there
        // for it to use.
        release.Try(
            static view =>
            {
                try
                {
                    view.CustomUninit();
                }
                catch (Exception exception)
                {
                    throw new ExceptionGUIManager($"{view.GetType().Name}. Exception in CustomUninit", exception);
                }
            },
            this
        );
        release.Try(static view => view.Abandon(), this);
        release.RaiseFirstError();
    }

    /// <summary>
    /// Releases the view without calling CustomUninit. Unlike Uninit it does not look at IsInited,
    /// so it also works on a view whose CustomInit threw. Errors are raised only after the whole
    /// state has been cleared.
    /// </summary>
    public void Abandon()
    {
        var release = new Release();
        release.Try(static view => view.ReleaseComponents(), this);
        while (_innerViews.Count > 0)
        {
            var inner = _innerViews[0];
            // Removed before its Uninit runs, so the loop ends even if that fails, and the list
            // may change meanwhile. Inner views are released in the order they were added.
            _innerViews.RemoveAt(0);
            // Components that are not views have no Uninit and only leave the list.
            release.Try(static inner => (inner as IGuiView)?.Uninit(), inner);
        }
        _initParams = null;
        _viewModel = null;
        Parent = null;
        // The model, the parent and the initial parameters are already null when the handlers run,
        // but IsInited is still true.
        release.Try(static view => view.OnUninit?.Invoke(), this);
        IsInited = false;
        release.RaiseFirstError();
    }

    protected virtual void BeforeCustomInit() { }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }

    /// <summary>Called before the inner views are released.</summary>
    private protected virtual void ReleaseComponents() { }

    /// <summary>
    /// Only raises OnCloseClick; closing the view is left to the subscribers.
    /// </summary>
    protected void FireEventClose() => OnCloseClick?.Invoke(this, EventArgs.Empty);

    /// <summary>
    /// Null if no parameters were given or if they are of another type, so callers must handle
    /// both.
    /// </summary>
    protected T? GetInitialParams<T>()
        where T : GUIViewInitialParams => _initParams as T;

    /// <summary>Takes a view from its template's pool and initialises it, under the pivot if one is given.</summary>
    public TView CreateInnerView<TView, TModel>(
        ViewDescription description,
        TModel model,
        EngineObject? pivot = null,
        GUIViewInitialParams? viewInitialParams = null
    )
        where TView : ViewGuiBase<TModel>
        where TModel : ViewModelGuiBase => Adopt(_guiFactory.CreateView<TView>(description, this, model, Layer, viewInitialParams), pivot);

    /// <inheritdoc cref="CreateInnerView{TView, TModel}(ViewDescription, TModel, EngineObject?, GUIViewInitialParams?)"/>
    public TView CreateInnerView<TView, TModel>(
        TView template,
        TModel model,
        EngineObject? pivot = null,
        GUIViewInitialParams? viewInitialParams = null
    )
        where TView : ViewGuiBase<TModel>
        where TModel : ViewModelGuiBase
    {
        if (!template.Exists())
            throw new ArgumentException($"View: {Object.Name}, try create innver view with NULL prefab");
        return Adopt(_guiFactory.CreateView(template, this, model, Layer, viewInitialParams), pivot);
    }

    /// <summary>Creates an inner view without knowing its type.</summary>
    public IGuiView CreateInnerView(
        ViewDescription description,
        ViewModelGuiBase model,
        EngineObject? pivot = null,
        GUIViewInitialParams? viewInitialParams = null
    ) => (IGuiView)Adopt(_guiFactory.CreateView<GUIWidget>(description, this, model, Layer, viewInitialParams), pivot);

    /// <summary>A view that <see cref="InitInnerView"/> must initialise later.</summary>
    public TView CreateInnerView<TView>(ViewDescription description)
        where TView : Component, IGuiView => Adopt(_guiFactory.CreateWidget<TView>(description.PathToTemplate), null);

    /// <summary>
    /// Second step for a view made by CreateInnerView with only a description. The view must be in
    /// this view's own list and not initialised yet. It is already listed, so nothing is added
    /// here.
    /// </summary>
    public void InitInnerView<TView, TModel>(TView view, TModel model, GUIViewInitialParams? viewInitialParams = null)
        where TView : ViewGuiBase<TModel>
        where TModel : ViewModelGuiBase
    {
        if (!_innerViews.Contains(view))
            throw new ExceptionGUIViewInitialize(
                this,
                view,
                "Trying inited view missing _innerViews list. This instanse view must be created via CreateInnerView< TView >( ViewDescription viewDescription ) method"
            );
        if (view.IsInited)
            throw new ExceptionGUIViewInitialize(this, view, "Trying inited view already inited");
        _guiFactory.InitView(view, this, model, true, Layer, viewInitialParams);
    }

    /// <summary>Initialises a view that is already part of the template as an inner view.</summary>
    public void AddInnerView<TView, TModel>(TView view, TModel model, GUIViewInitialParams? viewInitialParams = null)
        where TView : ViewGuiBase<TModel>
        where TModel : ViewModelGuiBase
    {
        if (_innerViews.Contains(view))
            throw new ExceptionGUIViewInitialize(this, view, "Trying add view already added to this view.");
        // Passes false for isDynamicCreated, since the view was not taken from a pool. It joins
        // the list only after initialisation succeeds, so a view that failed is not released with
        // this one.
        _guiFactory.InitView(view, this, model, false, Layer, viewInitialParams);
        _innerViews.Add(view);
    }

    /// <summary>Takes a widget without a view model from its pool.</summary>
    public TView CreateInnerUnmanagedView<TView>(ViewDescription description, EngineObject? pivot = null)
        where TView : Component
    {
        var view = _guiFactory.CreateWidget<TView>(description.PathToTemplate);
        // A widget without a model never goes through Init, which injects into views, so it is
        // done here.
        _guiFactory.Inject(view);
        return Adopt(view, pivot);
    }

    /// <summary>
    /// A null view, or one that is not in the list, throws in the call below, before Uninit is
    /// reached.
    /// </summary>
    public void RemoveInnerView(IGuiView view)
    {
        RemoveInnerUnmanagedView((Component)view);
        view.Uninit();
    }

    /// <summary>
    /// Gives the component back through the factory without calling Uninit, so a real view should
    /// go through RemoveInnerView.
    /// </summary>
    public void RemoveInnerUnmanagedView(Component view)
    {
        if (view is null)
            throw new ExceptionGUIManager($"Removed view can not be null. Owner viewType: {GetType().Name}");
        if (!_innerViews.Remove(view))
            throw new ExceptionGUIManager($"View owner: {GetType().Name}. View removed: {view.GetType().Name} out in innerView list");
        _guiFactory.DisposeView(view);
    }

    /// <summary>Attaches an object to the view, centred on the pivot.</summary>
    public void AddChild(EngineObject target, EngineObject pivot)
    {
        var transform = target.Object.Transform;
        // The world position is not kept, and the local values are then reset, so the target takes
        // its place, rotation and scale from the pivot.
        transform.SetParent(pivot.Object.Transform, keepWorld: false);
        transform.LocalPosition = Vector3.Zero;
        transform.LocalRotation = Quaternion.Identity;
        transform.LocalScale = Vector3.One;
        // Registers the target with the root of the view tree, not with this view.
        _guiFactory.AddInnerView(Root, target);
    }

    /// <summary>
    /// Lists the new view so that Abandon will release it. Without a pivot its transform is left as
    /// the factory set it.
    /// </summary>
    TView Adopt<TView>(TView view, EngineObject? pivot)
        where TView : Component
    {
        _innerViews.Add(view);
        if (pivot is not null)
            AddChild(view, pivot);
        return view;
    }

    static IGuiView Climb(IGuiView view)
    {
        while (view.Parent is { } parent)
            view = parent;
        return view;
    }
}
