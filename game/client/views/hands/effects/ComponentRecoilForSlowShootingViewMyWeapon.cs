namespace Client.Views;

/// <summary>Kicks the camera at each single shot.</summary>
public class ComponentRecoilForSlowShootingViewMyWeapon : ComponentForSlowShootingBaseViewMyWeapon
{
    [Inject]
    readonly CameraController _camera = null!;

    public RecoilSettings Recoil { get; set; } = new();

    protected override void HandleShoot() => _camera.Kick(Recoil);
}
