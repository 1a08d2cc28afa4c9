/*
 * Scales damage by a charge that grows only in ready ticks while aiming, and is dropped when
 * aiming stops, after a shot, or after drawing or reloading.
 */
namespace Game.Match;

/// <summary>Each shot does the damage that was charged while aiming since the last one.</summary>
public class ControllerWeaponSplitter : ControllerWeaponSlowShooting
{
    public SplitterWeaponAccumulatedDamageLogic AccumulatedPowerLogic { get; } = new();

    protected override void CustomInit()
    {
        AccumulatedPowerLogic.SetDef((DefinitionWeaponSplitter)Definition);
        base.CustomInit();
        // OnShoot is dispatched after the damage is dealt, so the shot still uses the charge.
        SubscribeAggregator.ListenEvent(Model.OnShoot, (_, _) => AccumulatedPowerLogic.DropPower());
    }

    protected override void HandleReady(bool isReloaded) => AccumulatedPowerLogic.DropPower();

    protected override void ReadyTick()
    {
        if (Model.IsAim.Value)
            AccumulatedPowerLogic.Tick(DeltaTime);
        else
            AccumulatedPowerLogic.DropPower();
    }

    /// <summary>
    /// The carried fraction is scaled too: (0.5 + 40) * 1.5 deals 60 and carries 0.75.
    /// </summary>
    protected override float ModifyDamage(float damage) => damage * AccumulatedPowerLogic.DamageModifier.Value;
}
