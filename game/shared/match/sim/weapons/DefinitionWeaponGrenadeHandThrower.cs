namespace Game.Match;

/// <summary>A weapon that is used up: one grenade at a time.</summary>
public class DefinitionWeaponGrenadeHandThrower : DefinitionWeaponSlowShooting
{
    /// <summary>Metres a second.</summary>
    public float ThrowPower = 20;

    /// <summary>Seconds between two throws.</summary>
    public float Cooldown = 10;

    public override Type GetModelType() => typeof(ModelWeaponGrenadeHandThrower);

    public override ModelNetworkBase CreateModel() => new ModelWeaponGrenadeHandThrower();

    public override Type GetControllerType() => typeof(ControllerWeaponGrenadeHandThrower);

    public override IRoleControlItemBehaviour CreateRoleControllerForControl() => new GrenadeHandThrowerWeaponRoleControlBehaviour();
}
