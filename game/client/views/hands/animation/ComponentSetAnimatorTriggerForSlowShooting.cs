namespace Client.Views;

/// <summary>Sets a trigger of the hands' animator at each single shot.</summary>
public class ComponentSetAnimatorTriggerForSlowShooting : ComponentForSlowShootingBaseViewMyWeapon
{
    public string AnimatorParamName { get; set; } = "";

    protected override void HandleShoot() => Hand.Animator.SetTrigger(AnimatorParamName);
}
