/*
 * Each shot restarts one Flash, which switches the muzzle sprites. It is built at init with the
 * value TimeActive has then, so later changes of that property do not reach it.
 */
namespace Client.Views;

/// <summary>Shows the muzzle flash for a moment at each single shot.</summary>
public class ComponentSpriteMuzzleForSlowShootingViewMyWeapon : ComponentForSlowShootingBaseViewMyWeapon
{
    Flash? _flash;

    public Renderer[] MuzzleSprites { get; set; } = [];

    public float TimeActive { get; set; } = 0.05f;

    protected override void CustomInit()
    {
        base.CustomInit();
        _flash = new(ProcessAggregator, TimeActive, MuzzleSprites.SetEnabled);
    }

    protected override void CustomUninit() => _flash?.Stop();

    protected override void HandleShoot() => _flash!.Restart();
}
