namespace Client.Views;

/// <summary>The timing of a zoom.</summary>
public record SimpleZoomSettings(AnimationConfig HandMoveAnimationConfig, AnimationConfig CameraChangeFieldOfViewAnimationConfig);

/// <summary>Narrows the field of view by the weapon's zoom and brings its sight before the eye.</summary>
public class ComponentSimpleZoomViewMyWeapon : AbstractComponentViewMyWeapon, IAimViewMyWeaponComponent
{
    [Inject]
    readonly CameraController _cameraController = null!;

    Tween? _zoomTween;
    Tween? _handTween;
    Tween? _handRotationTween;

    public SimpleZoomSettings ZoomSettings { get; set; } = new(new(), new());

    public NotifierProperty<bool> IsAim { get; } = new();

    public void Aim() => ChangeZoom(true);

    public void Unaim() => ChangeZoom(false);

    protected virtual void CustomChangeZoom(bool zoom) { }

    protected override void CustomUninit()
    {
        IsAim.Value = false;
        StopTweens();
        SetFieldOfView(_cameraController.Settings.DefaultFieldOfView);
    }

    /// <summary>Moves a value with the timing of the field of view.</summary>
    protected Tween TweenWithZoom(float from, float to, Action<float> move)
    {
        var config = ZoomSettings.CameraChangeFieldOfViewAnimationConfig;
        return World.Tween(this, from, to, config.Duration, move).ConfigureAnimateConfig(config);
    }

    void ChangeZoom(bool zoom)
    {
        // The hands repeat the call at each shot.
        if (IsAim.Value == zoom)
            return;
        IsAim.Value = zoom;
        CustomChangeZoom(zoom);
        StopTweens();
        var fieldOfView = _cameraController.Settings.DefaultFieldOfView / (zoom ? ViewMyWeapon.Definition.Zoom : 1);
        _zoomTween = TweenWithZoom(_cameraController.Camera.FieldOfView, fieldOfView, SetFieldOfView);
        var hands = Hand.CurrentHandAnimationSettings;
        var config = ZoomSettings.HandMoveAnimationConfig;
        _handRotationTween = hands
            .Transform.TweenRotation(zoom ? ViewMyWeapon.GetEulerOffsetZoomForHand(hands.ID) : default, config.Duration)
            .Delay(config.Delay);
        _handTween = hands
            .Transform.TweenPosition(zoom ? ViewMyWeapon.GetOffsetZoomForHand(hands.ID) : default, config.Duration)
            .ConfigureAnimateConfig(config);
    }

    void StopTweens()
    {
        _zoomTween?.Kill();
        _handTween?.Kill();
        _handRotationTween?.Kill();
    }

    /// <summary>The world camera takes the value in its late step, so both cameras draw this frame with it.</summary>
    void SetFieldOfView(float degrees)
    {
        _cameraController.FirstPersonFieldOfView = degrees;
        _cameraController.HandCamera.FieldOfView = degrees;
    }
}
