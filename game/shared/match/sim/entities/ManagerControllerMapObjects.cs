/*
 * Connects the registries of map objects, capture points and bots to the managers that hold their
 * models. Creation, lookup and removal are inherited; map objects and capture points can also get
 * a scene object, bots do not. ManagerControllerMapObjects creates the static entities as the last
 * step of Initialize.
 */
namespace Game.Match;

/// <summary>The registry of map objects. Static ones are created when the battle starts.</summary>
public class ManagerControllerMapObjects : ManagerControllersMapObjectsBase<ModelMapObject, IControllerDef>
{
    [Inject]
    readonly ManagerNetworkModelsMapObject _managerModels = null!;

    protected override AbstractManagerNetworkModels<ModelMapObject> ManagerModel => _managerModels;

    protected override void CustomInitialize()
    {
        base.CustomInitialize();
        // The definition needs both components: the marker says that it is static, the other names
        // its templates. A level's heal points carry both.
        foreach (var (definitionID, definition) in DefinitionHolder)
            if (
                definition is IDefinitionComponented componented
                && componented.TryGetComponentByType<IDefinitionComponentMapObjectStatic>(out _)
                && componented.TryGetComponentByType<IDefinitionComponentMapObject>(out _)
            )
                CreateNetworkController(definitionID);
    }
}

public class ManagerControllerCapturePoints : ManagerControllersMapObjectsBase<ModelCapturePoint, ControllerCapturePoint>
{
    [Inject]
    readonly ManagerNetworkModelsCapturePoints _managerModels = null!;

    protected override AbstractManagerNetworkModels<ModelCapturePoint> ManagerModel => _managerModels;
}

public class ManagerControllerBots : ManagerControllerEntitiesBase<ModelBot, IControllerDef>
{
    [Inject]
    readonly ManagerModelsBots _managerModels = null!;

    protected override AbstractManagerNetworkModels<ModelBot> ManagerModel => _managerModels;
}
