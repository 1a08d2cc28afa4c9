namespace Client.Views;

/// <summary>Puts the weapon into the right hand and the left hand on its grip.</summary>
public class ComponentViewWeaponCommonSetupRoot : ComponentViewWeaponBase
{
    /// <summary>Also for figures outside a battle, whose weapons are never started.</summary>
    public static void Setup(ViewWeapon weapon, ViewCharacterBase character)
    {
        weapon.Mount(character, character.PivotWeapon);
        character.SetIKTargetLeftHand(weapon.LeftHandIkPivot);
        character.LeftHandIKPositionWeight = 1;
        character.LeftHandIKRotationWeight = 1;
    }

    protected override void CustomInit() => Setup(Weapon, Character.ViewCharacter);
}
