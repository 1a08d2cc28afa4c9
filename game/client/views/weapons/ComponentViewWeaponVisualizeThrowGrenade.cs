namespace Client.Views;

/// <summary>Plays the character's throw for each grenade.</summary>
public class ComponentViewWeaponVisualizeThrowGrenade : ComponentViewWeaponForSlowShootingBase
{
    protected override void HandleShoot() => Character.ViewCharacter.ThrowGrenade();
}
