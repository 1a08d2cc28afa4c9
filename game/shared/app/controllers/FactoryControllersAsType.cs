using Game.Match;

namespace App;

/// <summary>Makes a controller of a class known only at run time, for a model.</summary>
public class FactoryControllersAsType(Container diContainer)
{
    public IControllerModeled Create(IModel model, Type controllerType)
    {
        var controller = (IControllerModeled)diContainer.Make(controllerType);
        controller.Set(model);
        controller.Init();
        return controller;
    }
}
