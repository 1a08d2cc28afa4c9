namespace Game.Match;

public class DefinitionCharacter : DefinitionMapObject, IViewDefinition
{
    /// <summary>The ground speed in metres per second.</summary>
    public float speed = 0.05f;

    /// <summary>Hit points at the start of a life.</summary>
    public ushort health = 100;

    public ResourceLink<SceneObject>? ViewTemplate { get; set; }

    public override Type GetModelType() => typeof(ModelCharacter);

    public override ModelNetworkBase CreateModel() => new ModelCharacter();

    public override Type GetControllerType() => typeof(ControllerCharacter);
}
