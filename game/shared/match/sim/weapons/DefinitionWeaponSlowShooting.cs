namespace Game.Match;

/// <summary>Fires one shot at a time.</summary>
public class DefinitionWeaponSlowShooting : DefinitionWeapon
{
    public override Type GetControllerType() => typeof(ControllerWeaponSlowShooting);
}
