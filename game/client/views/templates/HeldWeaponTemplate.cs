/*
 * Furnishes a root with the weapon's model and adds the view components that its action calls for.
 * A thrown weapon gets a short set and is finished early. Any other gets its grip, magazine,
 * muzzle flash and sounds, and then AddAutomaticFire or AddSingleShots completes it. Both of these
 * receive the same muzzle, where tracer and sound start, and the same flash object.
 */
using Game.Views;

namespace Client.Views;

/// <summary>A weapon as others see it in a character's hands.</summary>
static class HeldWeaponTemplate
{
    public static void Build(SceneObject root, WeaponLook look)
    {
        root.World.Resources.Require<Model>(look.ModelPath).Furnish(root, "ViewCharacter");
        var weapon = root.Add<ViewWeapon>();
        if (look.Action == WeaponAction.Thrown)
        {
            // Stands upright and sticks out of the fist, which would hide it otherwise.
            weapon.CustomOffsetForCharacterSettings.Add(new("SoldierView", new(0.01f, 0, 0.075f), new(90, 0, 0)));
            root.Add<ComponentViewWeaponThrowingSetupRoot>();
            root.Add<ComponentViewWeaponSlowShooting>().ShootingType = WeaponShootingType.Nothing;
            root.Add<ComponentViewWeaponVisualizeThrowGrenade>();
            // Leaves before the lookups below, so the model of a thrown weapon needs no parts for
            // a left grip, a magazine or a muzzle.
            return;
        }
        weapon.LeftHandIkPivot = root.Transform.GetPart("GripLeft");
        weapon.Magazine = root.Transform.GetPart("Magazine");
        var muzzle = root.Transform.GetPart("Muzzle");
        var flash = muzzle.Object.AddChild("Flash");
        // Hidden until a shot. The shooting component gets this whole object, so the star and both
        // flames go on and off together.
        flash.Active = false;
        // Larger than life, so that a shooter gives himself away across the map.
        EffectTemplates.AddMuzzleFlash(flash, look, size: 0.42f);
        root.Add<ComponentViewWeaponCommonSetupRoot>();
        root.Add<ComponentViewWeaponSoundGroupContainer>().SoundGroup = root.World.GetSounds(look.Sounds);
        if (look.Action == WeaponAction.Automatic)
            AddAutomaticFire(root, look, muzzle, flash);
        else
            AddSingleShots(root, look, muzzle, flash);
    }

    static void AddAutomaticFire(SceneObject root, WeaponLook look, Transform muzzle, SceneObject flash)
    {
        root.Add<ComponentViewWeaponFastShooting>();
        root.Add<ComponentViewWeaponDispersion>();
        root.Add<ComponentViewWeaponSceneObjectEnabledChangedForFastShooting>().SceneObjects = [flash];
        var tracers = root.Add<ComponentViewWeaponFastShootingProjectiles>();
        // The path must lead to a flying bullet, which EffectTemplates.BuildTracer makes only for
        // automatic weapons.
        tracers.Projectile = root.World.Resources.Require<ViewFastBulletProjectile>(look.TracerPath);
        tracers.PivotProjectileSpawn = muzzle;
        var sound = root.Add<ComponentViewWeaponFastShootingSound>();
        sound.FireSoundName = look.ShotSound;
        sound.PivotSoundSpawn = muzzle;
    }

    static void AddSingleShots(SceneObject root, WeaponLook look, Transform muzzle, SceneObject flash)
    {
        root.Add<ComponentViewWeaponSlowShooting>();
        root.Add<ComponentViewWeaponSceneObjectsActiveForSlowShooting>().SceneObjects = [flash];
        var ray = root.Add<ComponentRayProjectileViewWeapon>();
        // Expects the ray that BuildTracer makes for any weapon that isn't automatic; a path to a
        // bullet would not fit this type.
        ray.Projectile = root.World.Resources.Require<ViewRayProjectile>(look.TracerPath);
        ray.PivotProjectileSpawn = muzzle;
        var sound = root.Add<ComponentSoundWeaponSlowShooting>();
        sound.FireSoundName = look.ShotSound;
        sound.PivotSoundSpawn = muzzle;
    }
}
