namespace Game.Match;

/// <summary>Fires for as long as the trigger is held.</summary>
public class DefinitionWeaponFastShooting : DefinitionWeapon
{
    public override Type GetControllerType() => typeof(ControllerWeaponFastShooting);
}
