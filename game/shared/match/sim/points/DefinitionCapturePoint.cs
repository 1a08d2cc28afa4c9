using System.ComponentModel.DataAnnotations;
using App;
using Engine;

namespace Game.Match;

/// <summary>A place to fight for. It stands in the level.</summary>
public class DefinitionCapturePoint : DefinitionMapObject, IViewDefinition
{
    /// <summary>Seconds that one character alone needs.</summary>
    [Range(0.1, 1000.0)]
    public float captureTime = 8;

    /// <summary>Who is on it.</summary>
    public SelectorCharactersSphereCast captureSelector = new();

    /// <summary>As players read it.</summary>
    public string Name = "";

    public ResourceLink<SceneObject>? ViewTemplate { get; set; }

    public override Type GetModelType() => typeof(ModelCapturePoint);

    public override ModelNetworkBase CreateModel() => new ModelCapturePoint();

    public override Type GetControllerType() => typeof(ControllerCapturePoint);
}

/// <summary>A place where the characters of a team begin.</summary>
public class DefinitionSpawnPoint : DefinitionMapObject
{
    public TeamNumber teamNumber;
    public float spawnRadius = 2;
}
