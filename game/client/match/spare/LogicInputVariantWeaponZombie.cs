using Client;

namespace Game.Match;

/// <summary>Shows the fire button while automatic fire is off. No weapon chooses it, because claws have no automatic fire.</summary>
public class LogicInputVariantWeaponZombie(ManagerSettings managerSettings)
{
    readonly SubscribeAggregator _subscribeAggregator = new();

    public void Init(GUIControllerPlayerInputScreen screen) =>
        _subscribeAggregator.Follow(
            managerSettings.ControlSettings.AutoShooting,
            isOn => screen.CurrentInputVariant.ChangeActiveGunButton(!isOn)
        );

    public void Uninit() => _subscribeAggregator.Unsubscribe();
}
