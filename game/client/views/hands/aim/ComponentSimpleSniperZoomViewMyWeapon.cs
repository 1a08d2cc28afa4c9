namespace Client.Views;

/// <summary>A zoom that closes a scope around the view. The scope's screen is open for as long as the weapon is in hand.</summary>
public class ComponentSimpleSniperZoomViewMyWeapon : ComponentSimpleZoomViewMyWeapon
{
    GuiControllerSniperAim? _aimViewController;
    Tween? _sniperZoomTween;
    float _progress;

    /// <summary>As a share of the screen's longer side.</summary>
    public float AimRadius { get; set; } = 0.25f;

    protected static ShowDialogOptions ShowOptions => HudStyle.Overlay(UILayers.Aim);

    [Inject]
    protected GUIManager GuiManager { get; set; } = null!;

    protected override void CustomInit()
    {
        _aimViewController = GuiManager.CreateDialog<GuiControllerSniperAim>(GUIMap.ViewSniperAim, ShowOptions);
        _aimViewController.SetAimRadius(AimRadius);
        SetProgress(0);
    }

    protected override void CustomChangeZoom(bool zoom)
    {
        _sniperZoomTween?.Kill();
        _sniperZoomTween = TweenWithZoom(_progress, zoom ? 1 : 0, SetProgress);
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        _sniperZoomTween?.Kill();
        _aimViewController?.Close();
        _aimViewController = null;
    }

    void SetProgress(float progress)
    {
        _progress = progress;
        _aimViewController!.SetProgress(progress);
    }
}
