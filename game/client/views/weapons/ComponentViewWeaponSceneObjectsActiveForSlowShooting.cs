namespace Client.Views;

/// <summary>Shows some objects, such as a muzzle flash, for a moment at each single shot.</summary>
public class ComponentViewWeaponSceneObjectsActiveForSlowShooting : ComponentViewWeaponForSlowShootingBase
{
    Flash? _flash;

    public SceneObject[] SceneObjects { get; set; } = [];

    public float TimeActive { get; set; } = 0.05f;

    protected override void CustomInit()
    {
        base.CustomInit();
        _flash = new(ProcessAggregator, TimeActive, SceneObjects.SetActive);
    }

    protected override void CustomUninit() => _flash?.Stop();

    protected override void HandleShoot() => _flash!.Restart();
}
