/*
 * Turns the press and release of one button into aim, shot and end-of-aim events, with _isAim
 * deciding whether the release fires. Cancel clears that flag while the button is still held, so
 * the later release only reports the end of aiming again.
 */
namespace EngineCore.GuiSystem;

/// <summary>Press to aim, release to fire once; the cancel button lowers the weapon without a shot.</summary>
public class GuiViewInputVariantSingleshotSniperCommon : GuiViewInputVariantBase
{
    bool _isAim;

    public PointerEvents CancelButton { get; set; } = null!;
    public SceneObject CancelButtonWidget { get; set; } = null!;

    protected override void CustomInit()
    {
        base.CustomInit();
        _isAim = false;
        SubscribeAggregator.Follow(ViewModel.IsVisibleCancelAimButton, isVisible => CancelButtonWidget.Active = isVisible);
        CancelButton.Down += Cancel;
        AimButton.DragPossible += Aim;
        AimButton.Up += UnaimAndShoot;
    }

    protected override void CustomUninit()
    {
        CancelButton.Down -= Cancel;
        AimButton.DragPossible -= Aim;
        AimButton.Up -= UnaimAndShoot;
        // Comes after the handlers are removed, so unbinding in mid-aim ends the aim without a
        // shot.
        SetAim(false);
        base.CustomUninit();
    }

    void Aim(Pointer pointer) => SetAim(true);

    void Cancel(Pointer pointer) => SetAim(false);

    void UnaimAndShoot(Pointer pointer)
    {
        // The shot may change the weapon, which unbinds this view.
        var model = ViewModel;
        if (_isAim)
        {
            // True and then false make one complete trigger pull, so nothing keeps firing after
            // the release.
            Raise(model.OnInputShooting, true);
            Raise(model.OnInputShooting, false);
        }
        _isAim = false;
        Raise(model.OnInputAim, false);
    }

    void SetAim(bool isAim)
    {
        _isAim = isAim;
        Raise(ViewModel.OnInputAim, isAim);
    }
}
