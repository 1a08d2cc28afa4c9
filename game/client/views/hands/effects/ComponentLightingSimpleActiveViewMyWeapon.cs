namespace Client.Views;

/// <summary>Lets a light flicker while an automatic weapon fires.</summary>
public class ComponentLightingSimpleActiveViewMyWeapon : AbstractComponentViewMyWeapon
{
    public Light Light { get; set; } = null!;

    protected override void CustomInit() =>
        FlickerWhile(ViewMyWeapon.IsShooting, ViewMyWeapon.ShotInterval, isOn => Light.IsEnabled = isOn);
}
