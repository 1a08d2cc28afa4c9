using Names = Client.Views.HandAnimatorSettingsNames;

namespace Client.Views;

/// <summary>Drives the firing animation of the hands: a loop for an automatic weapon, else one clip for each shot.</summary>
public class ComponentAnimatedShootingViewMyWeapon : ComponentForSlowShootingBaseViewMyWeapon
{
    public bool FastShooting { get; set; } = true;

    protected override void CustomInit()
    {
        Hand.Animator.SetBool(Names.RepeatFire, FastShooting);
        if (FastShooting)
        {
            // The base class listens to single shots, which an automatic weapon does not raise.
            SubscribeAggregator.Follow(ViewMyWeapon.IsShooting, isShooting => Hand.Animator.SetBool(Names.Shooting, isShooting));
            return;
        }
        base.CustomInit();
        SubscribeAggregator.ListenEvent(ViewMyWeapon.IsShooting, HandleChangeShooting);
    }

    protected override void CustomUninit() => ResetShooting();

    protected override void HandleShoot()
    {
        if (Hand.Animator.GetBool(Names.Shooting))
            Hand.Animator.SetTrigger(Names.RepeatFireTrigger);
        else
            Hand.Animator.SetBool(Names.Shooting, true);
    }

    void HandleChangeShooting(object sender, GenericEventArg<bool> isShooting)
    {
        if (!isShooting.Value)
            ResetShooting();
    }

    void ResetShooting()
    {
        Hand.Animator.SetBool(Names.Shooting, false);
        Hand.Animator.ResetTrigger(Names.RepeatFireTrigger);
    }
}
