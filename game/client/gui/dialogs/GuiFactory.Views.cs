/*
 * Draws widgets from pools through Take, which first registers a pool if the template has none.
 * CreateView adds initialisation, and a failure there is undone in two layers: InitView clears the
 * inner views and abandons the view, then Init gives the instance back to its pool. Disposal runs
 * down the tree, with DisposeView and DisposeInnerViews calling each other. IsDynamicCreated
 * decides whether a view goes back to a pool or stays where its template put it.
 */
namespace EngineCore.GuiSystem;

/// <summary>Creates views and other widgets from the pools of their templates.</summary>
public partial class GuiFactory
{
    /// <summary>An initialised view out of the pool of its template.</summary>
    public TView CreateView<TView>(
        ViewDescription viewDescription,
        IGuiView? parent,
        ViewModelGuiBase model,
        UILayers layer,
        GUIViewInitialParams? viewInitialParams = null
    )
        where TView : Component => Init(CreateWidget<TView>(viewDescription.PathToTemplate), parent, model, layer, viewInitialParams);

    /// <inheritdoc cref="CreateView{TView}(ViewDescription, IGuiView?, ViewModelGuiBase, UILayers, GUIViewInitialParams?)"/>
    public TView CreateView<TView>(
        TView template,
        IGuiView? parent,
        ViewModelGuiBase model,
        UILayers layer,
        GUIViewInitialParams? viewInitialParams = null
    )
        where TView : Component => Init(CreateWidget(template), parent, model, layer, viewInitialParams);

    /// <summary>
    /// If this throws, the view has been abandoned but not returned to a pool; that remains the
    /// caller's task, since the view may be part of a template.
    /// </summary>
    public void InitView(
        IGuiView view,
        IGuiView? parent,
        ViewModelGuiBase model,
        bool isDynamicCreated,
        UILayers layer,
        GUIViewInitialParams? viewInitialParams = null
    )
    {
        SetLayerView(view, layer);
        try
        {
            view.Init(parent, model, layer, isDynamicCreated, this, viewInitialParams);
        }
        catch (Exception exception)
        {
            Undo(
                exception,
                static (factory, view) =>
                {
                    // The view may have created inner views before it failed, so these have to be
                    // disposed of as well.
                    factory.DisposeInnerViews(view);
                    view.Abandon();
                },
                view
            );
            throw;
        }
    }

    /// <summary>Returns the template itself, which must not be changed.</summary>
    public TWidget GetWidget<TWidget>(string widgetName)
        where TWidget : Component
    {
        if (string.IsNullOrEmpty(widgetName))
            throw new ExceptionGUIManager("Requested widget can not be null or empty");
        return _context.ResourceLoader.GetResource<TWidget>(widgetName)
            ?? throw new ExceptionGUIResourceLoader(_context.ResourceLoader, $"Could not return resource name: {widgetName}");
    }

    /// <summary>Takes an uninitialised instance from the pool of the template at this path.</summary>
    public TWidget CreateWidget<TWidget>(string widgetName)
        where TWidget : Component
    {
        if (string.IsNullOrEmpty(widgetName))
            throw new ExceptionGUIManager("Requested widget can not be null or empty");
        // The first request for a path loads the template and has Take register it; later ones
        // find the pool, pass null and load nothing.
        return Take<TWidget>(widgetName, _context.ViewSpawner.ExistEnginePool(widgetName) ? null : GetWidget<TWidget>(widgetName));
    }

    /// <summary>Takes an instance from the template's pool, whose id is the template's name.</summary>
    public TWidget CreateWidget<TWidget>(TWidget template)
        where TWidget : Component
    {
        if (!template.Exists())
            throw new ExceptionGUIManager("Widget can not be null or empty");
        // If a pool of this name exists, the template passed in is not registered, so templates
        // with different content need different names.
        var name = template.Object.Name;
        return Take<TWidget>(name, _context.ViewSpawner.ExistEnginePool(name) ? null : template);
    }

    public void SetLayerView(IGuiView view, UILayers layer) =>
        Game.Utilities.Utils.SetLayer(view.Object, layer == UILayers.Layer3D ? "UI3D" : "UI");

    /// <summary>Returns a view and its inner views to their pools. Views that are part of a template stay in place.</summary>
    public void DisposeView(Component view)
    {
        if (view is IGuiView guiView)
        {
            DisposeInnerViews(guiView);
            // The inner views are gone by now; only the view's own object is kept, because it
            // belongs to the template around it.
            if (!guiView.IsDynamicCreated)
                return;
        }
        _context.ViewSpawner.DisposeItem(view);
    }

    TView Init<TView>(TView view, IGuiView? parent, ViewModelGuiBase model, UILayers layer, GUIViewInitialParams? viewInitialParams)
        where TView : Component
    {
        try
        {
            InitView((IGuiView)view, parent, model, true, layer, viewInitialParams);
        }
        catch (Exception exception)
        {
            // InitView has already abandoned the view, so only its return to the pool is left to
            // do.
            Undo(exception, static (factory, view) => factory._context.ViewSpawner.DisposeItem(view), view);
            throw;
        }
        return view;
    }

    TWidget Take<TWidget>(string name, TWidget? newTemplate)
        where TWidget : Component
    {
        var spawner = _context.ViewSpawner;
        try
        {
            // Null means that the pool exists already.
            if (newTemplate is not null)
                spawner.RegisterViewSpawner(name, newTemplate);
        }
        catch (Exception exception)
        {
            throw new ExceptionGUIViewSpawner(spawner, $"Failed registry view creater.  Widget name: {name}", exception);
        }
        try
        {
            // A GUIWidget is marked as dynamically created as soon as it leaves the pool, before
            // any Init runs.
            var item = spawner.GetItemFromEnginePool<TWidget>(name);
            (item as GUIWidget)?.IsDynamicCreated = true;
            return item;
        }
        catch (Exception exception)
        {
            throw new ExceptionGUIViewSpawner(spawner, $"Failed registry view creater. Widget name: {name}", exception);
        }
    }

    void DisposeInnerViews(IGuiView view)
    {
        foreach (var inner in view.InnerViews)
            DisposeView(inner);
    }
}
