using App;
using Engine;
using Game.Definitions;

namespace Game.Match;

/// <summary>The rules of a fight for points.</summary>
public class DefinitionMatchCapturePoint : DefinitionBase, IViewDefinition
{
    /// <summary>Those of the level. It adds them itself.</summary>
    [Newtonsoft.Json.JsonIgnore]
    public List<DefinitionCapturePoint> capturePoints = [];

    /// <inheritdoc cref="capturePoints"/>
    [Newtonsoft.Json.JsonIgnore]
    public List<DefinitionSpawnPoint> spawnPoints = [];

    public ushort matchTimeSeconds;

    /// <summary>What a team begins with.</summary>
    public ushort teamHealthPoints;

    public ushort waitPlayersTimeSeconds;

    /// <summary>What the first point that a team holds takes from the others each second. Each further one is worth less.</summary>
    public float damagePerPoint = 2;

    /// <summary>So much less.</summary>
    public float modifierPerPoint = 0.5f;

    public ResourceLink<SceneObject>? ViewTemplate { get; set; }

    public override Type GetModelType() => typeof(ModelMatchCapturePoint);

    public override ModelNetworkBase CreateModel() => new ModelMatchCapturePoint();

    public override Type GetControllerType() => throw new NotImplementedException();
}
