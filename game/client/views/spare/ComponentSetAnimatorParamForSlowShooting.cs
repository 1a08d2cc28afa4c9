namespace Client.Views;

/// <summary>Sets a bool of the hands' animator at each single shot.</summary>
public class ComponentSetAnimatorParamForSlowShooting : ComponentForSlowShootingBaseViewMyWeapon
{
    public string AnimatorParamName { get; set; } = "";

    public bool Value { get; set; }

    protected override void HandleShoot()
    {
        Hand.Animator.SetBool(AnimatorParamName, Value);
        LoggerClientCommon.LogDebug(
            $"Animator instance id: {Hand.Animator.Object.Id}. Param: {Hand.Animator.GetBool(AnimatorParamName)}. Value: {Value}"
        );
    }
}
