namespace Client.Views;

/// <summary>Lets some objects, such as a muzzle flash, flicker while an automatic weapon fires.</summary>
public class ComponentViewWeaponSceneObjectEnabledChangedForFastShooting : ComponentViewWeaponBase
{
    public SceneObject[] SceneObjects { get; set; } = [];

    protected override void CustomInit() => FlickerWhile(Weapon.Model.IsShooting, Weapon.ShotInterval, SceneObjects.SetActive);

    protected override void CustomUninit() => SceneObjects.SetActive(false);
}
