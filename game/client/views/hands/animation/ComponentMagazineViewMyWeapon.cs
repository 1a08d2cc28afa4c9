namespace Client.Views;

/// <summary>Lets the hands carry the magazine during a reload.</summary>
public class ComponentMagazineViewMyWeapon : ComponentViewMyWeaponFollowingBase
{
    protected override Vector3 FollowPosition() => Hand.CurrentHandAnimationSettings.MagazinePivot.Position;
}
