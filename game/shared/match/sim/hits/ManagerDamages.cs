/*
 * Turns a damage call into a lower health value, a damage event and, when health reaches zero, a
 * death event. The public methods differ only in whether they pass on a weapon and a projectile,
 * and all of them end in TakeDamageInner. Health is written before either event goes out, so
 * handlers see the new value. The death arguments are one shared object, so a handler must copy
 * what it wants to keep.
 */
namespace Game.Match;

/// <summary>A death as the simulation reports it. Other systems use <see cref="GlobalBattleEvents"/>.</summary>
public class DieCharacterArgs : GameEventArgs
{
    public ID Killer;
    public ID Target;
    public bool UseWeapon;
    public ID WeaponID;
    public CharacterHitType HitType;
    public bool IsProjectile;
    public ID ProjectileId;
}

/// <summary>Applies damage to characters and reports deaths.</summary>
public class ManagerDamages(ManagerControllerCharacters characters, ManagerNetworkModelGlobalGameData battleEvents)
{
    readonly DieCharacterArgs _dieCharacterArgs = new();

    /// <summary>Raised with reused arguments when a character dies.</summary>
    public GameEvent<DieCharacterArgs> OnCharacterDie { get; } = new();

    public void TakeDamage(ID dealer, ID target, ID weapon, int damage, CharacterHitType hitType = CharacterHitType.Nothing) =>
        TakeDamageInner(dealer, target, damage, hitType, weapon, null);

    public void TakeDamageWithProjectile(ID dealer, ID target, ID weapon, ID projectile, int damage, CharacterHitType hitType) =>
        TakeDamageInner(dealer, target, damage, hitType, weapon, projectile);

    public void TakeDamageOutWeapon(ID dealer, ID target, int damage) =>
        TakeDamageInner(dealer, target, damage, CharacterHitType.Nothing, null, null);

    void TakeDamageInner(ID dealer, ID target, int damage, CharacterHitType hitType, ID? weapon, ID? projectile)
    {
        if (!characters.TryGetController(target, out var controller))
            return;
        var health = controller.Model.Attributes.HealthCurrentAttribute.Value;
        // Someone at zero health takes no further damage, so later hits on him don't report his
        // death again.
        if (health.Value == 0)
            return;
        // A negative amount becomes 0, so damage can't heal.
        damage = Math.Clamp(damage, 0, short.MaxValue);
        var left = Math.Max(health.Value - damage, 0);
        health.Value = (ushort)left;
        if (damage > 0)
        {
            var args = battleEvents.BattleEvents.ArgsCharacterTakeDamage;
            args.DealerID = dealer;
            args.TargetID = target;
            // The event carries a byte: a hit of 300 takes up to 300 health but is reported as
            // 255.
            args.Damage = (byte)Math.Min(damage, byte.MaxValue);
            args.HitType = hitType;
            battleEvents.BattleEvents.OnCharacterTakeDamage.Dispatch(this, args);
        }
        if (left > 0)
            return;
        _dieCharacterArgs.Killer = dealer;
        _dieCharacterArgs.Target = target;
        _dieCharacterArgs.HitType = hitType;
        // The flag tells whether the ID below is real, because a missing ID is sent as the default
        // value.
        _dieCharacterArgs.UseWeapon = weapon is not null;
        _dieCharacterArgs.WeaponID = weapon ?? default;
        _dieCharacterArgs.IsProjectile = projectile is not null;
        _dieCharacterArgs.ProjectileId = projectile ?? default;
        OnCharacterDie.Dispatch(this, _dieCharacterArgs);
    }
}
