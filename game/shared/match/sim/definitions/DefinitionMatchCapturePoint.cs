using System.ComponentModel.DataAnnotations;

namespace Game.Match;

/// <summary>The rules of the capture-point mode.</summary>
public class DefinitionMatchCapturePoint : DefinitionBase, IViewDefinition
{
    /// <summary>The level's capture points, which the level adds when it loads.</summary>
    [Newtonsoft.Json.JsonIgnore]
    public List<DefinitionCapturePoint> capturePoints = [];

    /// <inheritdoc cref="capturePoints"/>
    [Newtonsoft.Json.JsonIgnore]
    public List<DefinitionSpawnPoint> spawnPoints = [];

    /// <inheritdoc cref="DefinitionMatchTeamFight.matchTimeSeconds"/>
    [Range(1, 2000)]
    public ushort matchTimeSeconds;

    /// <summary>Each team's initial score.</summary>
    public ushort teamHealthPoints;

    public ushort waitPlayersTimeSeconds;

    /// <summary>The time in which one character alone captures a point.</summary>
    [Range(0.1, 1000.0)]
    public float captureTimeSeconds = 8;

    /// <summary>The vertical distance in metres from which a character counts as being on another floor than a point.</summary>
    [Range(0.1, 100.0)]
    public float capturePointHeight = 2.5f;

    /// <summary>The score per second that a team's first point drains from the other team.</summary>
    public float damagePerPoint = 2;

    /// <summary>Each further point drains this fraction of what the one before it drains.</summary>
    public float modifierPerPoint = 0.5f;

    public ResourceLink<SceneObject>? ViewTemplate { get; set; }

    public override Type GetModelType() => typeof(ModelMatchCapturePoint);

    public override ModelNetworkBase CreateModel() => new ModelMatchCapturePoint();

    public override Type GetControllerType() => throw new NotImplementedException();
}
