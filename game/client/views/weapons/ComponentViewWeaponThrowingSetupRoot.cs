namespace Client.Views;

/// <summary>Puts what is thrown into the left hand.</summary>
public class ComponentViewWeaponThrowingSetupRoot : ComponentViewWeaponBase
{
    protected override void CustomInit() => Weapon.Mount(Character.ViewCharacter, Character.ViewCharacter.PivotLeftHand);
}
