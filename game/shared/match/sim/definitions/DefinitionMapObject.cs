namespace Game.Match;

/// <summary>An entity that stands in the scene.</summary>
public abstract class DefinitionMapObject : DefinitionBase, IDefinitionComponentMapObject
{
    public ResourceLink<SceneObject>? ServerTemplate { get; set; }

    public ResourceLink<SceneObject>? ClientTemplate { get; set; }

    public string ComponentName => "DefinitionMapObject";
}
