namespace EngineCore.GuiSystem;

/// <summary>The services that the GUI framework depends on.</summary>
public class GUIManagerContext(
    IGUIViewSpawner viewSpawner,
    IGUIResourcesLoader resourceLoader,
    AbstractGUIVisualizer visualizer,
    Container container
)
{
    public IGUIResourcesLoader ResourceLoader { get; } = resourceLoader;

    public AbstractGUIVisualizer Visualizer { get; } = visualizer;

    public IGUIViewSpawner ViewSpawner { get; } = viewSpawner;

    /// <summary>Injects every controller and view.</summary>
    public Container Container { get; } = container;
}

/// <summary>Opens and closes the client's screens. A screen closes by its controller's <see cref="IGuiViewController.Close"/>.</summary>
public class GUIManager(GUIManagerContext context)
{
    readonly GuiFactory _guiFactory = new(context);

    /// <summary>All open screens, the oldest first.</summary>
    public IReadOnlyCollection<DialogHistoryContainer> History => _guiFactory.GetHistory().History;

    /// <summary>Whether some open screen, such as a dialog, blocks everything behind it.</summary>
    public bool IsBlocked
    {
        get
        {
            foreach (var screen in _guiFactory.GetHistory().History)
                if (screen.ShowOptions.BlockOtherArea)
                    return true;
            return false;
        }
    }

    public TController CreateDialog<TController, TView, TModel>(
        ViewDescription viewDescription,
        ShowDialogOptions options,
        GUIControllerInitialParams? controllerInitParams = null,
        GUIViewInitialParams? viewInitParams = null
    )
        where TController : GUIControllerBase<TModel>, new()
        where TView : ViewGuiBase<TModel>
        where TModel : ViewModelGuiBase, new() =>
        _guiFactory.CreateDialog<TController, TView, TModel>(viewDescription, new TModel(), options, controllerInitParams, viewInitParams);

    public TController CreateDialog<TController, TView, TModel>(
        ViewDescription viewDescription,
        TModel model,
        ShowDialogOptions options,
        GUIControllerInitialParams? controllerInitParams = null,
        GUIViewInitialParams? viewInitParams = null
    )
        where TController : GUIControllerBase<TModel>, new()
        where TView : ViewGuiBase<TModel>
        where TModel : ViewModelGuiBase, new() =>
        _guiFactory.CreateDialog<TController, TView, TModel>(viewDescription, model, options, controllerInitParams, viewInitParams);

    /// <summary>Opens a screen with a new model. Its template has the view.</summary>
    public TController CreateDialog<TController>(
        ViewDescription viewDescription,
        ShowDialogOptions options,
        GUIControllerInitialParams? controllerInitParams = null
    )
        where TController : IGuiViewController, new() =>
        _guiFactory.CreateDialog<TController>(viewDescription, options, controllerInitParams);

    /// <summary>Opens a screen whose types are known only at run time.</summary>
    public IGuiViewController CreateDialog(
        Type controllerType,
        Type modelType,
        ViewDescription viewDescription,
        ShowDialogOptions options
    ) => _guiFactory.CreateDialog(controllerType, modelType, viewDescription, options);

    /// <summary>Takes a widget that is not a screen from its template's pool.</summary>
    public TWidget CreateWidget<TWidget>(ViewDescription viewDescription)
        where TWidget : Component => _guiFactory.CreateWidget<TWidget>(viewDescription.PathToTemplate);

    /// <summary>Closes the newest screen, whatever its layer.</summary>
    public void CloseCurrentDialog() => _guiFactory.CloseCurrentGuiController();

    public void CloseAll() => _guiFactory.CloseAll();

    /// <inheritdoc cref="GuiFactory.GetCurrentView"/>
    public DialogHistoryContainer GetCurrentView(IReadOnlyCollection<string> ignoreList) => _guiFactory.GetCurrentView(ignoreList);

    /// <inheritdoc cref="GuiFactory.BroadcastRequest"/>
    public bool BroadcastRequest(IComponentRequest request) => _guiFactory.BroadcastRequest(request);
}
