namespace Client.Views;

/// <summary>Hides the arms of the crosshair while the weapon is zoomed. It comes after the crosshair among the components.</summary>
public class ComponentViewMyWeaponChangeActiveCrosshair : AbstractComponentViewMyWeapon
{
    protected override void CustomInit()
    {
        if (
            ViewMyWeapon.AimComponents is [var aim, ..]
            && ViewMyWeapon.GetCustomComponent<ComponentViewMyWeaponCrosshair>() is { } crosshair
        )
            SubscribeAggregator.Follow(aim.IsAim, isAim => crosshair.ChangeActiveCrosshair(!isAim));
    }
}
