/*
 * Ties a role's definition to its runtime types: its model is a ModelRole and the controller type
 * it names is ControllerRole.
 */
namespace Game.Match;

public class DefinitionRole : DefinitionBase, IViewDefinition, IDefinitionComponent
{
    public ResourceLink<SceneObject>? ViewTemplate { get; set; }

    public string ComponentName { get; set; } = "";

    public override Type GetModelType() => typeof(ModelRole);

    public override ModelNetworkBase CreateModel() => new ModelRole();

    public override Type GetControllerType() => typeof(ControllerRole);
}
