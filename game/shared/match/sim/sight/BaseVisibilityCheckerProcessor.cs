using ApplicationSystems;
using Engine;
using Game.Utilities;

namespace Game.Match;

/// <summary>The eyes of one observer. He sees a character if one of its points is hidden by nothing but other characters.</summary>
public abstract class BaseVisibilityCheckerProcessor
{
    readonly RayHit[] _rayHits = new RayHit[100];
    const float RAY_CAST_DISTANCE = 300;

    readonly Stack<CharacterVisibleContainer> _free = [];
    Dictionary<ID, CharacterVisibleContainer> _visibleCharacters = [];
    Dictionary<ID, CharacterVisibleContainer> _visibleCharactersInProcess = [];

    /// <summary>As of the last time he had looked at everybody. Read anew each time: its entries are refilled.</summary>
    public IReadOnlyDictionary<ID, CharacterVisibleContainer> VisibleCharacters => _visibleCharacters;

    /// <summary>The eye. Without one he is blind.</summary>
    public Transform? FromCheckPosition { get; set; }

    public TeamNumber TeamOwner { get; set; }

    /// <summary>He looks only at those who stand so to his team.</summary>
    public List<UnionType> UnionTypes { get; } = [];

    /// <summary>He looks only at those whom all of these let through.</summary>
    public List<Predicate<ModelCharacter>> Filters { get; } = [];

    protected abstract int LayerStatic { get; }

    protected abstract int LayerHitBoxes { get; }

    /// <summary>Begins to look at everybody.</summary>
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

    /// <summary>Has looked at everybody.</summary>
    public void Exit() => (_visibleCharacters, _visibleCharactersInProcess) = (_visibleCharactersInProcess, _visibleCharacters);

    /// <summary>Forgets whom he sees and whom he looks for.</summary>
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

    /// <summary>What of the character stands before one of its points.</summary>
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
