namespace Client.Views;

/// <summary>Lets the muzzle flash flicker while an automatic weapon fires.</summary>
public class ComponentSpriteMuzzleForFastShootingViewMyWeapon : AbstractComponentViewMyWeapon
{
    public Renderer[] MuzzleSprites { get; set; } = [];

    protected override void CustomInit() => FlickerWhile(ViewMyWeapon.IsShooting, ViewMyWeapon.ShotInterval, MuzzleSprites.SetEnabled);
}
