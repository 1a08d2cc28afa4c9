namespace Client.Views;

/// <summary>Kicks the camera at each shot of an automatic weapon.</summary>
public class ComponentRecoilForFastShootingViewMyWeapon : AbstractComponentViewMyWeapon
{
    [Inject]
    readonly CameraController _camera = null!;

    public RecoilSettings Recoil { get; set; } = new();

    protected override void CustomInit() => RepeatWhile(ViewMyWeapon.IsShooting, ViewMyWeapon.ShotInterval, () => _camera.Kick(Recoil));
}
