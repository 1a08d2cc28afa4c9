namespace Client.Views;

/// <summary>Shakes the hands before their camera while the weapon fires.</summary>
public class ComponentViewMyWeaponShakeShootingCamera : AbstractComponentViewMyWeapon
{
    protected override void CustomInit() => SubscribeAggregator.Follow(Hand.ViewModel.IsShooting, Shake);

    protected override void CustomUninit() => Shake(false);

    void Shake(bool isShooting) => Hand.HandCameraAnimator.SetBool(HandAnimatorSettingsNames.Shooting, isShooting);
}
