namespace Client.Views;

/// <summary>Sets a bool of the hands' animator when the weapon is taken out.</summary>
public class ComponentSetAnimatorParamsViewMyWeapon : AbstractComponentViewMyWeapon
{
    public string ParamName { get; set; } = "";

    public bool InitValue { get; set; }

    protected override void CustomInit() => Hand.Animator.SetBool(ParamName, InitValue);
}
