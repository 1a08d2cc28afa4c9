namespace Game.Match;

/// <summary>A thrown grenade. It flies and rolls, explodes when its fuse ends, and is removed a few seconds later.</summary>
public class ControllerGrenade : ControllerMapObject<ModelGrenadeProjectile, DefinitionGrenade>
{
    /// <summary>The range of the line-of-sight rays, as a multiple of the blast radius.</summary>
    const float DISTANCE_CLIP_FACTOR = 2.6f;

    /// <summary>The height above the grenade from which rays start, so that small debris gives no cover.</summary>
    const float EYE_HEIGHT = 0.4f;

    const float SECONDS_UNTIL_REMOVAL = 4;

    [Inject]
    readonly ManagerControllerProjectiles _projectiles = null!;

    [Inject]
    readonly ManagerControllerCharacters _characters = null!;

    [Inject]
    readonly ManagerNetworkModelsCharacters _managerModelsCharacters = null!;

    [Inject]
    readonly ManagerDamages _managerDamages = null!;

    readonly Dictionary<ID, (int Damage, CharacterHitType HitType)> _damages = [];
    GrenadeBody _body = null!;
    List<DefinitionAOEPowerSteps.PowerStep> _powerSteps = null!;
    float _damage;

    PhysicsSpace Physics => Root.Object.Scene.Physics;

    /// <summary>The radius of the last power step, which limits the range of the line-of-sight rays.</summary>
    float Radius => _powerSteps[^1].Radius;

    public void SetOwner(ID character, ID weapon, TeamNumber team, float damage)
    {
        Model.OwnerId.Value.Value = character;
        Model.WeaponOwnerId.Value.Value = weapon;
        Model.Team.Value.Value = team;
        _damage = damage;
    }

    public void Move(Vector3 position)
    {
        Root.Position = position;
        UpdatePosition();
    }

    public void Throw(Vector3 velocity) => _body.Velocity = velocity;

    protected override void CustomInit()
    {
        base.CustomInit();
        _body = Root.Object.Get<GrenadeBody>()!;
        _powerSteps = Definition.GetComponent<DefinitionAOEPowerSteps>(Constants.Components.AOE_POWER_STEPS).PowerSteps;
        UpdatePosition();
        ProcessAggregator.RegisterIEnumerateProcessor(Process());
    }

    IEnumerator Process()
    {
        for (
            var left = Definition.GetComponent<DefinitionComponentFloat>(Constants.Components.LIFE_TIME).Value;
            left > 0;
            left -= DeltaTime
        )
        {
            _body.Fly(DeltaTime);
            UpdatePosition();
            yield return null;
        }
        Model.State.Value.Value = DestroyableState.Destroyed;
        try
        {
            Explode();
        }
        catch (Exception exception)
        {
            // The grenade is removed even if a damage listener throws.
            _errorHandler.Process(exception);
        }
        yield return new CoroutineSystemWaitForSeconds(SECONDS_UNTIL_REMOVAL);
        _projectiles.RemoveController(ID);
    }

    void UpdatePosition() => Model.Position.Value.Value = Root.Position;

    void Explode()
    {
        foreach (var (id, character) in _managerModelsCharacters.Models)
            if (
                DistanceTo(character.Position.Value) <= Radius * DISTANCE_CLIP_FACTOR
                && _characters.TryGetController(id, out var controller)
            )
                HitSeen(controller.CharacterSceneObjectsSettings.Head.Transform.Position);
        HitNear();
        foreach (var (target, (damage, hitType)) in _damages)
            _managerDamages.TakeDamageWithProjectile(
                Model.OwnerId.Value.Value,
                target,
                Model.WeaponOwnerId.Value.Value,
                ID,
                damage,
                hitType
            );
    }

    /// <summary>Damages the enemies in the line of sight towards a character's head.</summary>
    void HitSeen(Vector3 head)
    {
        var eye = Root.Position + Vector3.UnitY * EYE_HEIGHT;
        var selector = Definition.GetComponent<DefinitionComponentCharacterRaycastSelector>(DefinitionGrenade.RAY_SELECTOR).Selector;
        foreach (
            var (character, hitType) in selector.Select(
                Physics,
                _managerModelsCharacters,
                new(eye, head - eye, Model.OwnerId.Value.Value, Model.Team.Value.Value)
            )
        )
        {
            var damage = GetDamage(DistanceTo(character.Position.Value));
            if (!_damages.TryGetValue(character.ID, out var known) || known.Damage < damage)
                _damages[character.ID] = (damage, hitType);
        }
    }

    /// <summary>Damages the remaining nearby characters, also behind cover and including the thrower.</summary>
    void HitNear()
    {
        var modifier = Definition.GetComponent<DefinitionComponentFloat>(DefinitionGrenade.NON_VISIBLE_DAMAGE_MODIFIER).Value;
        var selector = Definition.GetComponent<DefinitionComponentCharacterSpherecastSelector>(DefinitionGrenade.SPHERE_SELECTOR).Selector;
        foreach (var character in selector.Select(Physics, _managerModelsCharacters, Root.Position, _powerSteps.Max(step => step.Radius)))
        {
            var isSpared = character.Team.Value == Model.Team.Value.Value && character.ID != Model.OwnerId.Value.Value;
            if (!isSpared && _characters.TryGetController(character.ID, out var controller))
                _damages.TryAdd(
                    character.ID,
                    (
                        GetDamage(DistanceTo(controller.CharacterSceneObjectsSettings.Head.Transform.Position), modifier),
                        CharacterHitType.Body
                    )
                );
        }
    }

    float DistanceTo(Vector3 place) => Vector3.Distance(Root.Position, place);

    /// <summary>Returns the damage of the first step whose radius exceeds the distance, or of the last step.</summary>
    int GetDamage(float distance, float modifier = 1) =>
        (int)(_damage * modifier * (_powerSteps.Find(step => step.Radius > distance) ?? _powerSteps[^1]).Modifier);
}
