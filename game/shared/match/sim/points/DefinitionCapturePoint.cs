namespace Game.Match;

/// <summary>A capture point placed in the level.</summary>
public class DefinitionCapturePoint : DefinitionMapObject, IViewDefinition
{
    /// <inheritdoc cref="DefinitionMatchCapturePoint.captureTimeSeconds"/>
    public float captureTime;

    /// <summary>Selects the characters on the point.</summary>
    public SelectorCharactersSphereCast captureSelector = new();

    /// <summary>The name shown to players.</summary>
    public string Name = "";

    public ResourceLink<SceneObject>? ViewTemplate { get; set; }

    public override Type GetModelType() => typeof(ModelCapturePoint);

    public override ModelNetworkBase CreateModel() => new ModelCapturePoint();

    public override Type GetControllerType() => typeof(ControllerCapturePoint);
}

/// <summary>A team's spawn point.</summary>
public class DefinitionSpawnPoint : DefinitionMapObject
{
    public TeamNumber teamNumber;
    public float spawnRadius = 2;
}
