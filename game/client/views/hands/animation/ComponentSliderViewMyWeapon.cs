namespace Client.Views;

/// <summary>Lets the clips of the hands move the slide or bolt.</summary>
public class ComponentSliderViewMyWeapon : ComponentViewMyWeaponFollowingBase
{
    protected override Vector3 FollowPosition() => Hand.CurrentHandAnimationSettings.SliderPivot.Position;
}
