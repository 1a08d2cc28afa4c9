namespace Client.Views;

/// <summary>Puts what is thrown into the left hand, which holds it up.</summary>
public class ComponentViewWeaponThrowingSetupRoot : ComponentViewWeaponBase
{
    protected override void CustomInit()
    {
        Weapon.Mount(Character.ViewCharacter, Character.ViewCharacter.PivotLeftHand);
        SetPose(true);
    }

    protected override void CustomUninit() => SetPose(false);

    void SetPose(bool isHeldUp) =>
        Character.ViewCharacter.Animator.SetBool(ViewCharacterAnimatorParams.HOLDS_GRENADE_PROPERTY_NAME, isHeldUp);
}
