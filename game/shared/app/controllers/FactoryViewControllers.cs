using Game.Match;

namespace App;

/// <summary>Creates a view from a template and initialises its controller with a model.</summary>
public class FactoryViewControllers(Container diContainer, IResourceHolder resourceHolder, World world)
{
    public IControllerModeled Create(IModel model, string name)
    {
        var view = world.Copy(resourceHolder.GetPrefabByName(name) ?? throw new ArgumentException($"{name} is not a template"));
        var controller = view.Get<IControllerModeled>() ?? throw new ArgumentException($"The template {name} has no controller component");
        diContainer.Inject(controller);
        controller.Set(model);
        controller.Init();
        return controller;
    }
}
