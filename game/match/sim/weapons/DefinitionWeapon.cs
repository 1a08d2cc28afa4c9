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
