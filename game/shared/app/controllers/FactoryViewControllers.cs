using ApplicationSystems;
using Engine;
using Game.Match;

namespace App;

/// <summary>Takes the controller that stands on a template, for a model.</summary>
public class FactoryViewControllers(Container diContainer, IResourceHolder resourceHolder, World world)
{
    public IControllerModeled Create(IModel model, string name)
    {
        var view = world.Copy(resourceHolder.GetPrefabByName(name) ?? throw new ArgumentException($"{name} is no template"));
        var controller = view.Get<IControllerModeled>() ?? throw new ArgumentException($"No controller stands on the template {name}");
        diContainer.Inject(controller);
        controller.Set(model);
        controller.Init();
        return controller;
    }
}
