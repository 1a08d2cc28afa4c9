using EngineCore.Aggregators;

namespace Client.Views;

/// <summary>A component that acts once for each shot of a single-shot weapon.</summary>
public abstract class ComponentForSlowShootingBaseViewMyWeapon : AbstractComponentViewMyWeapon
{
    protected override void CustomInit()
    {
        if (ViewMyWeapon.GetCustomComponent<IClientLogicSlowShooting>() is { } logic)
            SubscribeAggregator.ListenEvent(logic.OnShoot, (_, _) => HandleShoot());
        else
            WarnOfMissing(nameof(IClientLogicSlowShooting));
    }

    protected virtual void HandleShoot() { }
}
