/*
 * Writes one of two configured lists of bools to an animator as aiming begins or ends, then
 * publishes the new state through IsAim.
 */
namespace Client.Views;

public record BoolParams(string Param, bool Value);

/// <summary>Sets bools of an animator when the player begins and ends to aim.</summary>
public class ComponentAnimatorSetParamsAtAimViewMyWeapon : AbstractComponentViewMyWeapon, IAimViewMyWeaponComponent
{
    public BoolParams[] AimEnterBoolParamsList { get; set; } = [];

    public BoolParams[] AimExitBoolParamsList { get; set; } = [];

    public Animator Animator { get; set; } = null!;

    public NotifierProperty<bool> IsAim { get; } = new();

    public void Aim() => Change(AimEnterBoolParamsList, isAim: true);

    public void Unaim() => Change(AimExitBoolParamsList, isAim: false);

    /// <summary>
    /// Runs even if the player was not aiming, so the exit values are written and IsAim is false
    /// afterwards.
    /// </summary>
    protected override void CustomUninit() => Unaim();

    void Change(BoolParams[] values, bool isAim)
    {
        foreach (var (name, value) in values)
            Animator.SetBool(name, value);
        IsAim.Value = isAim;
    }
}
