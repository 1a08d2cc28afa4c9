/*
 * Treats a stack of grenades as a weapon whose bullets are the grenades left. Setup fills the
 * count from the inventory, and Throw spends one, creates the projectile through the manager and
 * starts a cooldown. The CoolDown coroutine keeps the remaining time in the model current, and
 * Throw reads it there to refuse early throws.
 */
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>A character's grenades. They are never reloaded or restored.</summary>
public class ControllerWeaponGrenadeHandThrower : ControllerWeapon, IGrenadeController
{
    [Inject]
    readonly ManagerControllerProjectiles _projectilesManager = null!;

    Cooldown _cooldown;

    ModelWeaponGrenadeHandThrower TypedModel => (ModelWeaponGrenadeHandThrower)Model;

    DefinitionWeaponGrenadeHandThrower TypedDefinition => (DefinitionWeaponGrenadeHandThrower)Definition;

    public override void Setup(IInventoryDescription description)
    {
        base.Setup(description);
        Model.Bullets.Value = GetCount(description);
    }

    /// <summary>
    /// The count left must also be equal, so after one of three grenades is thrown a description
    /// with three no longer matches.
    /// </summary>
    public override bool Matches(IInventoryDescription description) =>
        base.Matches(description) && Model.Bullets.Value == GetCount(description);

    public bool Throw(Vector3 position, Vector3 direction, Vector3 additionalForce, TeamNumber teamOwner)
    {
        // The zero check also protects the decrement below, since an unsigned count would wrap
        // round to 65535.
        if (!CanShooting() || Model.Bullets.Value == 0 || TypedModel.Cooldown.Value > 0)
            return false;
        var grenade = _projectilesManager.CreateGrenade(Model.CharacterOwnerId.Value, ID, position, teamOwner, LevelWeaponInfo.Damage);
        // Sets the starting velocity: the throw direction scaled by ThrowPower, plus the extra
        // vector unscaled.
        grenade.Throw(additionalForce + TypedDefinition.ThrowPower * direction);
        _cooldown.Start(Time, TypedDefinition.Cooldown);
        TypedModel.Cooldown.Value = _cooldown.GetLeft(Time);
        Model.Bullets.Value--;
        SendShoot(Channels.FastReliable);
        return true;
    }

    public override void Restore() { }

    /// <summary>
    /// Does nothing, because grenades leave the hand only through Throw.
    /// </summary>
    public override void Shooting(
        Vector3 shootingPosition,
        Vector3 shootingDirection,
        float dispersion,
        float visibleWorldTime,
        TeamNumber teamOwner
    ) { }

    public override bool CanReload() => false;

    protected override void CustomInit()
    {
        base.CustomInit();
        ProcessAggregator.RegisterIEnumerateProcessor(CoolDown());
    }

    /// <summary>
    /// Limits the count to 0 to 255: -1 becomes 0 and 300 becomes 255.
    /// </summary>
    static ushort GetCount(IInventoryDescription description) =>
        (ushort)Math.Clamp(description.Get<int>(Constants.Components.COUNT), 0, byte.MaxValue);

    IEnumerator CoolDown()
    {
        while (true)
        {
            if (TypedModel.Cooldown.Value > 0)
                TypedModel.Cooldown.Value = _cooldown.GetLeft(Time);
            yield return null;
        }
    }
}
