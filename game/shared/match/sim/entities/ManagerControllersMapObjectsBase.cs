/*
 * Gives an entity a body in the scene if its controller implements IControllerMapObject.
 * CustomInitController copies the body from the definition's server template before Init, and
 * CustomUninitController destroys it after Uninit. MapObjects links the two steps by the
 * controller's id. When the whole registry is disposed, CustomDispose destroys the bodies instead.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Match;

/// <summary>A registry that also creates a scene object for each entity.</summary>
public abstract class ManagerControllersMapObjectsBase<T, TController> : ManagerControllerEntitiesBase<T, TController>
    where T : ModelNetworkBase
    where TController : class, IControllerDef
{
    [Inject]
    readonly World _world = null!;

    /// <summary>
    /// Has no entry for a controller that got no body.
    /// </summary>
    protected Dictionary<ID, Transform> MapObjects { get; } = [];

    /// <summary>
    /// The definition may be the map object component itself or carry one among its components; the
    /// first is tried first.
    /// </summary>
    public static bool TryGetDefinitionMapObject(IDefinition definition, [MaybeNullWhen(false)] out IDefinitionComponentMapObject component)
    {
        component = definition as IDefinitionComponentMapObject;
        return component is not null
            || definition is IDefinitionComponented componented && componented.TryGetComponentByType(out component);
    }

    protected override void CustomInitController(TController controller)
    {
        base.CustomInitController(controller);
        if (controller is not IControllerMapObject mapObject)
            return;
        // Without a template the error is logged and creation goes on: Init still runs, but
        // SetTransform has not been called.
        if (!TryGetDefinitionMapObject(controller.Definition, out var component) || component.ServerTemplate?.Value is not { } template)
        {
            LoggerMatch.LogError(
                $"{GetType().FullName}. Can't get {nameof(IDefinitionComponentMapObject)} from controller: {controller.GetType().FullName}"
            );
            return;
        }
        var body = _world.Copy(template);
        // Stored straight after the copy, so that the rollback finds and destroys the body if a
        // later step throws.
        MapObjects.Add(controller.ID, body.Transform);
        body.Name = $"{Constants.CustomTags.SERVER}_{controller.ID}_{template.Name}";
        body.Tag = MapObject.TAG;
        // Manager id and entity id together lead from the scene object back to its entity.
        body.Add<MapObject>().Init((NetworkManagersID)ManagerModel.ManagerID, controller.ID);
        mapObject.SetTransform(body.Transform);
    }

    protected override void CustomUninitController(TController controller)
    {
        base.CustomUninitController(controller);
        // Finds nothing for a controller without a body, so it is right for those too.
        if (MapObjects.Remove(controller.ID, out var body))
            body.Object.Destroy();
    }

    protected override void CustomDispose()
    {
        // The base class calls this before it releases the controllers, so their Uninit runs after
        // Destroy was called on the bodies.
        base.CustomDispose();
        foreach (var (_, body) in MapObjects)
            body.Object.Destroy();
        MapObjects.Clear();
    }
}
