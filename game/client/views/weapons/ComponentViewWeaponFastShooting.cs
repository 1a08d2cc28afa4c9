/*
 * Follows the model's IsShooting flag and translates it into the character's animation type, with
 * Nothing standing for a ceased fire.
 */
namespace Client.Views;

/// <summary>Plays the character's firing animation while an automatic weapon fires.</summary>
public class ComponentViewWeaponFastShooting : ComponentViewWeaponBase
{
    public WeaponShootingType ShootingType { get; set; } = WeaponShootingType.MachinegunLoop;

    protected override void CustomInit() =>
        SubscribeAggregator.Follow(
            Weapon.Model.IsShooting,
            isShooting => Character.ViewCharacter.Shooting(isShooting ? ShootingType : WeaponShootingType.Nothing)
        );

    /// <summary>
    /// Unsubscribing does not call the handler again, so a weapon put away in mid-fire would
    /// otherwise leave the character firing.
    /// </summary>
    protected override void CustomUninit() => Character.ViewCharacter.Shooting(WeaponShootingType.Nothing);
}
