using System.ComponentModel.DataAnnotations;
using App;
using ApplicationSystems.DataModels;
using Engine;
using Game.Definitions;

namespace Game.Match;

/// <summary>What a kind of weapon can do before any upgrade.</summary>
public abstract class DefinitionWeapon : DefinitionItem, IRareItem, IUpgradableItem
{
    public TypeRarity rarity;

    [DefinitionId]
    public string shardItem = "";

    public ResourceLink<Sprite>? SmallIcon;

    /// <summary>Of one hit on the body.</summary>
    public short Damage;

    [Range(0.01, 1000.0)]
    public float AttackPerSeconds = 1;

    /// <summary>The size of a magazine; 0 for a weapon that never runs dry.</summary>
    [Range(0, byte.MaxValue)]
    public ushort BulletsInHolder;

    public ushort HoldersCount;

    /// <summary>Seconds to take it in hand.</summary>
    public float PrepareTime;

    public float ReloadTime;
    public float Zoom = 1;
    public float HeadDamageModifier = 1;

    /// <summary>Pushes whoever it kills.</summary>
    public float RagdollForce = 0.5f;

    public WeaponDispersionSettings DispersionSettings = new();

    /// <summary>While its holder aims.</summary>
    public WeaponDispersionSettings DispersionZoomSettings = new();

    public SelectorCharactersRaycast Selector = new();

    /// <summary>In the player's own hands.</summary>
    public ResourceLink<SceneObject>? ViewMyWeaponTemplate;

    /// <summary>In the hands of a character.</summary>
    public ResourceLink<SceneObject>? ViewWeaponTemplate;

    /// <summary>How the player's hands hold it.</summary>
    public ResourceLink<SceneObject>? HandTemplate;

    public TypeRarity Rarity => rarity;

    public string ShardItem => shardItem;

    /// <summary>Its figures, in a record of the caller's own.</summary>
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

    /// <summary>Seconds of movement until it spreads as far as it can.</summary>
    public float TimeTransitionDispersionAngleStaticToMovable;

    /// <summary>Seconds of rest until it has settled again.</summary>
    public float TimeDispersionStabilization;

    public Curve StaticToMoveAngleBehaviour = new();
    public Curve StabilizationBehaviour = new();
}
