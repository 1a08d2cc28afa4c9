/*
 * Builds a 3D view from two halves that share one model: a template instance from the engine pool
 * and a controller from the logic controller manager. Create initializes the view first, so that
 * it is ready when the controller registers its components, and then records the pair. When the
 * controller raises OnClose, HandleControllerClose has the view uninitialized and returned to the
 * pool, and the controller removed.
 */
namespace EngineCore.View;

/// <summary>Joins a pooled 3D template and a new controller, and returns the template when the controller closes.</summary>
public class ViewFactory(ViewManagerContext context, IManagerLogicController managerLogicController)
{
    readonly Dictionary<IControllerComponentContainer, ViewControllerComponentContainer> _views = [];

    public T Create<T>(string assetId)
        where T : class, IControllerComponentContainer
    {
        var model = new ModelsComponentContainer();
        var view = CreateView<ViewControllerComponentContainer>(assetId);
        view.SetContent(model);
        // A pooled instance may still have the parent and position of its last use.
        view.Transform.SetParent(null, keepWorld: false);
        view.Transform.Position = Vector3.Zero;
        view.Initialize();

        var controller = managerLogicController.CreateController<T>();
        controller.SetContent(model);
        controller.Initialize();
        _views.Add(controller, view);
        controller.OnClose += HandleControllerClose;
        return controller;
    }

    public T CreateView<T>(string assetId)
        where T : Component
    {
        if (string.IsNullOrEmpty(assetId))
            throw new ExceptionGUIManager("Requested widget can not be null or empty");
        var creator = context.ViewCreator;
        // The resource is loaded only while the id has no pool. Otherwise the template stays null
        // and the registration below is skipped.
        var template = creator.ExistEnginePool(assetId)
            ? null
            : context.ResourcesLoader.GetResource<T>(assetId)
                ?? throw new ExceptionGUIResourceLoader(context.ResourcesLoader, $"Could not return resource name: {assetId}");
        try
        {
            if (template is not null)
                creator.RegisterViewSpawner(assetId, template);
            return creator.GetItemFromEnginePool<T>(assetId);
        }
        catch (Exception exception)
        {
            throw new ExceptionGUIViewSpawner(creator, $"Failed registry view creator. ViewName: {assetId}", exception);
        }
    }

    /// <summary>
    /// Closes the view only and does not dispose the controller. The entry is removed first, so a
    /// second call for the same controller does nothing and the view is not returned twice.
    /// </summary>
    public void CloseViewController(IControllerComponentContainer controller)
    {
        if (!_views.Remove(controller, out var view))
            return;
        view.Dispose();
        context.ViewCreator.DisposeItem(view);
    }

    void HandleControllerClose(object? sender, EventArgs args)
    {
        if (sender is not IControllerComponentContainer controller)
            throw new ExceptionGUIManager($"Close Controller. Sender is not {nameof(IControllerComponentContainer)}. Sender: {sender}");
        // Has to come before RemoveController: the second disposal raises OnClose again, which
        // would lead back into this method.
        controller.OnClose -= HandleControllerClose;
        CloseViewController(controller);

        // This disposes the controller once more, which changes nothing.
        managerLogicController.RemoveController(controller);
    }
}
