using System.ComponentModel.DataAnnotations;
using ApplicationSystems.DataModels;

namespace Game.Match;

/// <summary>A weapon's base values, before upgrades.</summary>
public abstract class DefinitionWeapon : DefinitionItem, IRareItem, IUpgradableItem, IListedDefinition
{
    public TypeRarity rarity;

    [DefinitionId]
    public string shardItem = "";

    public ResourceLink<Sprite>? SmallIcon;

    /// <summary>The damage of one body hit.</summary>
    public short Damage;

    [Range(0.01, 1000.0)]
    public float AttackPerSeconds = 1;

    /// <summary>The size of a magazine; 0 for a weapon that never runs dry.</summary>
    [Range(0, byte.MaxValue)]
    public ushort BulletsInHolder;

    public ushort HoldersCount;

    /// <summary>The time to draw the weapon, in seconds.</summary>
    public float PrepareTime;

    public float ReloadTime;
    public float Zoom = 1;
    public float HeadDamageModifier = 1;

    /// <summary>The impulse on the ragdoll of a killed character.</summary>
    public float RagdollForce = 0.5f;

    public WeaponDispersionSettings DispersionSettings = new();

    /// <summary>The spread while aiming down sights.</summary>
    public WeaponDispersionSettings DispersionZoomSettings = new();

    public SelectorCharactersRaycast Selector = new();

    /// <summary>The first-person weapon view.</summary>
    public ResourceLink<SceneObject>? ViewMyWeaponTemplate;

    /// <summary>The third-person weapon view.</summary>
    public ResourceLink<SceneObject>? ViewWeaponTemplate;

    /// <summary>The first-person hands for this weapon.</summary>
    public ResourceLink<SceneObject>? HandTemplate;

    public TypeRarity Rarity => rarity;

    public string ShardItem => shardItem;

    /// <summary>A new record of the weapon's base values.</summary>
    public WeaponInfo Info =>
        new()
        {
            Power = ItemVal,
            Damage = Damage,
            AttackPerSeconds = AttackPerSeconds,
            BulletsInHolder = BulletsInHolder,
            HoldersCount = HoldersCount,
            PrepareTime = PrepareTime,
            ReloadTime = ReloadTime,
            Zoom = Zoom,
            HeadDamageModifier = HeadDamageModifier,
            RagdollForce = RagdollForce,
        };

    /// <summary>Without the tables of all items, as in small tests, nothing is missing.</summary>
    public IEnumerable<string> FindMissingEntries(IDefinitionHolder definitions)
    {
        if (!definitions.TryGetTypedDefinition<DefinitionGameMeta>(DefinitionConst.definitionGameMeta, out var meta))
            yield break;
        var canBeOwned = rarity != TypeRarity.notRarity;
        var topLevel = canBeOwned ? meta.upgradesPrice.Select(price => (int)price.level).Append(1).Max() : 1;
        var levels = meta.upgrades.Where(row => row.definitionId == DefinitionId).Select(row => (int)row.level);
        var missingLevels = Enumerable.Range(0, topLevel + 1).Except(levels).ToList();
        if (missingLevels.Count > 0)
            yield return $"needs these levels in gameMeta.json, upgrades: {string.Join(", ", missingLevels)}.";
        if (!canBeOwned)
            yield break;
        var members = new Dictionary<string, object?>
        {
            [nameof(nameKey)] = nameKey,
            [nameof(descriptionKey)] = descriptionKey,
            [nameof(uiSmallSprite)] = uiSmallSprite,
            [nameof(SmallIcon)] = SmallIcon,
            [nameof(ViewMyWeaponTemplate)] = ViewMyWeaponTemplate,
            [nameof(ViewWeaponTemplate)] = ViewWeaponTemplate,
            [nameof(HandTemplate)] = HandTemplate,
        };
        var unset = members.Where(member => member.Value is null or "").Select(member => member.Key).ToList();
        if (unset.Count > 0)
            yield return $"needs {string.Join(", ", unset)}.";
        if (meta.FindItem(DefinitionId) is null)
            yield return "needs a row in gameMeta.json, gameItems.";
        if (!definitions.TryGetTypedDefinition<DefinitionShard>(shardItem, out var shard) || shard.targetItem != DefinitionId)
            yield return $"needs a shardItem whose targetItem is {DefinitionId}.";
        else if (meta.FindItem(shardItem) is null)
            yield return $"needs a row for its shards, {shardItem}, in gameMeta.json, gameItems.";
        if (!definitions.TryGetTypedDefinition<DefinitionArmory>(DefinitionConst.definitionArmory, out var armory))
            yield break;
        if (!armory.filters.Exists(filter => filter.itemList.Exists(item => item.definitionId == DefinitionId)))
            yield return "needs a row in armory.json, filters.";
        if (!armory.AttributesItems.Exists(row => row.definitionId == DefinitionId))
            yield return "needs a row in armory.json, AttributesItems.";
    }

    public override Type GetModelType() => typeof(ModelWeapon);

    public override ModelNetworkBase CreateModel() => new ModelWeapon();

    /// <summary>Turns the player's input into what this weapon does.</summary>
    public virtual IRoleControlItemBehaviour CreateRoleControllerForControl() => new CommonWeaponRoleControlBehaviour();
}

/// <summary>How a weapon spreads. The angles are half of the spread, in degrees.</summary>
public class WeaponDispersionSettings
{
    public float AngleStaticDispersion;
    public float AngleMovableDispersion;

    /// <summary>Seconds of movement until the spread reaches its maximum.</summary>
    public float TimeTransitionDispersionAngleStaticToMovable;

    /// <summary>Seconds of standing still until the spread reaches its minimum.</summary>
    public float TimeDispersionStabilization;

    public Curve StaticToMoveAngleBehaviour = new();
    public Curve StabilizationBehaviour = new();
}
