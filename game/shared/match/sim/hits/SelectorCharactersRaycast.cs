namespace Game.Match;

/// <summary>A character that a selector found, and where.</summary>
public readonly record struct CharacterHit(ModelCharacter Character, CharacterHitType HitType);

/// <summary>Finds the characters that a shot reaches.</summary>
public class SelectorCharactersRaycast
{
    readonly RayHit[] _rayHits = new RayHit[100];

    /// <summary>How far it reaches, in metres.</summary>
    public float maxDistance = 300;

    public int layerMask = Layers.Of(PhysicsLayers.ServerHitBoxes, PhysicsLayers.ServerLevel);

    /// <summary>The filters, applied in order. By default a shot hits the first living enemy unless a wall is in the way.</summary>
    public List<ICharacterSelectorProcessor> processors =
    [
        new ProcessorCharacterIgnoreIDs(),
        new ProcessorCharacterFirstWall(),
        new ProcessorCharacterIgnoreTeams(),
        new ProcessorCharacterState(),
        new ProcessorFirstCharacter(),
    ];

    readonly List<CharacterHit> _result = [];
    readonly RayObstacle[] _obstacles = new RayObstacle[100];

    /// <summary>Returns the hits, nearest first; a character may appear more than once. The list is reused.</summary>
    public List<CharacterHit> Select(PhysicsSpace physics, ManagerNetworkModelsCharacters characters, RaySelection selection)
    {
        _result.Clear();
        var hits = _rayHits.AsSpan(0, physics.CastRay(selection.From, selection.Direction, maxDistance, layerMask, _rayHits));
        hits.Sort(static (one, other) => one.Distance.CompareTo(other.Distance));
        for (var i = 0; i < hits.Length; i++)
        {
            var collider = hits[i].Collider;
            var character = characters.FindOwner(collider);
            _obstacles[i] = new() { Character = character, HitType = character is null ? CharacterHitType.Nothing : GetHitType(collider) };
        }
        // Definitions outlive a battle, and a stale collider in the buffer would keep its whole level in memory.
        hits.Clear();
        var obstacles = _obstacles.AsSpan(0, hits.Length);
        foreach (var processor in processors)
            processor.Process(obstacles, selection);
        foreach (var obstacle in obstacles)
            if (obstacle.Character is { } character)
                _result.Add(new(character, obstacle.HitType));
        return _result;
    }

    static CharacterHitType GetHitType(Collider collider) =>
        collider.Object.Tag switch
        {
            "Body" => CharacterHitType.Body,
            "Head" => CharacterHitType.Head,
            _ => CharacterHitType.Nothing,
        };
}

/// <summary>A shot's ray, and the character and team that it ignores.</summary>
public readonly record struct RaySelection(Vector3 From, Vector3 Direction, ID IgnoreCharacter, TeamNumber IgnoreTeam);
