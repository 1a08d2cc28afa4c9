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

/// <summary>The rules of a fight of two teams.</summary>
public class DefinitionMatchTeamFight : DefinitionBase
{
    public ushort matchTimeSeconds = 50;

    /// <summary>What a team begins with.</summary>
    public ushort teamHealthPoints = 50;

    /// <summary>Seconds of the last chance.</summary>
    public ushort comebackTimer = 5;
}

public class DefinitionRespawnCharacters : DefinitionBase
{
    /// <summary>Seconds until a dead character may come back.</summary>
    public ushort respawnTime = 5;
}

/// <summary>Tells zombies from ordinary characters.</summary>
public class DefinitionCharacterTypeInfo : DefinitionBase
{
    public List<CharacterTypeRow> Data = [];
}

public class CharacterTypeRow
{
    [DefinitionId]
    public string DefinitionID = "";

    public CharacterType Type;
}

public enum CharacterType
{
    Character = 0,
    Zombie = 1,
}
