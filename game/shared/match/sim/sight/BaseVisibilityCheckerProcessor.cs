using Game.Utilities;

namespace Game.Match;

/// <summary>
/// One observer's line-of-sight checks. A character is visible if one of its points is blocked by nothing but other characters.
/// </summary>
public abstract class BaseVisibilityCheckerProcessor
{
    readonly RayHit[] _rayHits = new RayHit[100];
    const float RAY_CAST_DISTANCE = 300;

    readonly Stack<CharacterVisibleContainer> _free = [];
    Dictionary<ID, CharacterVisibleContainer> _visibleCharacters = [];
    Dictionary<ID, CharacterVisibleContainer> _visibleCharactersInProcess = [];

    /// <summary>The result of the last complete pass. Its entries are reused, so do not keep them.</summary>
    public IReadOnlyDictionary<ID, CharacterVisibleContainer> VisibleCharacters => _visibleCharacters;

    /// <summary>The origin of the rays. Without it nothing is visible.</summary>
    public Transform? FromCheckPosition { get; set; }

    public TeamNumber TeamOwner { get; set; }

    /// <summary>The team relations of the characters to check.</summary>
    public List<UnionType> UnionTypes { get; } = [];

    /// <summary>Further conditions that a character must meet to be checked.</summary>
    public List<Predicate<ModelCharacter>> Filters { get; } = [];

    protected abstract int LayerStatic { get; }

    protected abstract int LayerHitBoxes { get; }

    /// <summary>Starts a pass over all characters.</summary>
    public void Enter() => Clear(_visibleCharactersInProcess);

    public void CheckVisibleCharacter(ModelCharacter model)
    {
        if (!FromCheckPosition.Exists() || !IsLookedFor(model) || GetCharacterSceneSettings(model.ID) is not { } settings)
            return;
        var seen = _free.TryPop(out var free) ? free : new();
        seen.CharacterModel = model;
        foreach (var point in settings.VisibleCheckers)
        {
            var part = FindVisiblePart(settings, FromCheckPosition, point);
            if (part == CharacterHitType.Nothing)
                continue;
            seen.VisiblePoints.Add(point);
            (part == CharacterHitType.Head ? seen.HeadVisiblePoints : seen.BodyVisiblePoints).Add(point);
        }
        if (seen.VisiblePoints.Count > 0)
            _visibleCharactersInProcess.Add(model.ID, seen);
        else
            _free.Push(seen);
    }

    /// <summary>Ends a pass and publishes its result.</summary>
    public void Exit() => (_visibleCharacters, _visibleCharactersInProcess) = (_visibleCharactersInProcess, _visibleCharacters);

    /// <summary>Clears the results and the filters.</summary>
    public void Uninit()
    {
        Filters.Clear();
        Clear(_visibleCharacters);
        Clear(_visibleCharactersInProcess);
    }

    /// <summary>Null if the character has no body yet, or no longer.</summary>
    protected abstract CharacterSettings? GetCharacterSceneSettings(ID characterId);

    bool IsLookedFor(ModelCharacter model)
    {
        foreach (var filter in Filters)
            if (!filter(model))
                return false;
        return UnionTypes.Contains(Utils.Match.GetUnionType(model.Team.Value, TeamOwner));
    }

    /// <summary>Returns the body part that a ray towards one of the character's points hits.</summary>
    CharacterHitType FindVisiblePart(CharacterSettings settings, Transform eye, Transform point)
    {
        var hits = _rayHits;
        var count = eye.Object.Scene.Physics.CastRay(
            eye.Position,
            point.Position - eye.Position,
            RAY_CAST_DISTANCE,
            Layers.Of(LayerStatic, LayerHitBoxes),
            hits
        );
        var nearest = float.PositiveInfinity;
        var part = CharacterHitType.Nothing;
        foreach (var hit in hits.AsSpan(0, count))
            if (hit.Distance < nearest && (settings.IsHitBox(hit.Collider, out var hitPart) || hit.Collider.Owner.Layer == LayerStatic))
            {
                nearest = hit.Distance;
                part = hitPart;
            }
        return part;
    }

    void Clear(Dictionary<ID, CharacterVisibleContainer> characters)
    {
        foreach (var (_, seen) in characters)
        {
            seen.VisiblePoints.Clear();
            seen.HeadVisiblePoints.Clear();
            seen.BodyVisiblePoints.Clear();
            _free.Push(seen);
        }
        characters.Clear();
    }
}
