using Game.Definitions;

namespace Game.Match;

public class DefinitionWeapon : DefinitionBase
{
    public override Type GetModelType() => typeof(ModelWeapon);

    public override ModelNetworkBase CreateModel() => new ModelWeapon();

    /// <summary>Turns the player's input into what this weapon does.</summary>
    public virtual IRoleControlItemBehaviour CreateRoleControllerForControl() => new CommonWeaponRoleControlBehaviour();
}

/// <summary>A weapon's figures at one level.</summary>
public class WeaponInfo;

/// <summary>A weapon that is used up: one grenade at a time.</summary>
public class DefinitionWeaponGrenadeHandThrower : DefinitionWeapon
{
    public override Type GetModelType() => typeof(ModelWeaponGrenadeHandThrower);

    public override ModelNetworkBase CreateModel() => new ModelWeaponGrenadeHandThrower();
}
