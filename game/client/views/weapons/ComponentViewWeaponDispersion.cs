/*
 * Feeds one DispersionWeaponComponent with the weapon's definition, frame time, movement and aim;
 * ComponentViewWeaponFastShootingProjectiles reads it to deflect each tracer.
 */
namespace Client.Views;

/// <summary>Keeps the spread of a character's weapon up to date for its tracers.</summary>
public class ComponentViewWeaponDispersion : ComponentViewWeaponBase
{
    public DispersionWeaponComponent WeaponDispersionComponent { get; } = new();

    protected override void CustomInit()
    {
        var spread = WeaponDispersionComponent;
        spread.SetWeaponDefinition(Weapon.Definition);
        // The same object serves again when the pooled weapon is reused, so progress from its last
        // use is cleared.
        spread.SetDispersionProgress(0);
        EveryFrame(() => spread.Tick(ProcessAggregator.DeltaTime));
        // The limit applies to the squared length, so movement counts from a length of about 0.32.
        SubscribeAggregator.Follow(Character.Model.MoveDirection, move => spread.SetIsMoving(move.Vector.LengthSquared() > 0.1f));
        SubscribeAggregator.Follow(Weapon.Model.IsAim, spread.SetAim);
    }
}
