namespace EngineCore.GuiSystem;

/// <summary>Hold to fire; a click on the aim button toggles aiming.</summary>
public class GuiViewInputVariantAssaultCommon : GuiViewInputVariantBase
{
    public PointerEvents GunButton { get; set; } = null!;
    public SceneObject WidgetGunButton { get; set; } = null!;

    protected override void CustomInit()
    {
        base.CustomInit();
        SubscribeAggregator.Follow(ViewModel.IsVisibleGunButton, ShowGunButton);
        AimButton.Clicked += Aim;
        GunButton.Down += StartFire;
        GunButton.Up += StopFire;
    }

    protected override void CustomUninit()
    {
        AimButton.Clicked -= Aim;
        GunButton.Down -= StartFire;
        GunButton.Up -= StopFire;
        base.CustomUninit();
    }

    void ShowGunButton(bool isVisible)
    {
        WidgetGunButton.Active = isVisible;
        // A button that is hidden while it is held never reports its release.
        if (!isVisible)
            Raise(ViewModel.OnInputShooting, false);
    }

    void Aim(Pointer pointer) => ViewModel.OnClickAim.Dispatch(this, GameEventArgs.Empty);

    void StartFire(Pointer pointer) => Raise(ViewModel.OnInputShooting, true);

    void StopFire(Pointer pointer) => Raise(ViewModel.OnInputShooting, false);
}
