/*
 * Fills the root of a first-person weapon from one WeaponLook. Build puts the model in first,
 * because the later steps look up its parts by name. It then adds the handling sounds and takes
 * one of two paths by the look's action: AddThrow for thrown weapons, AddGun for the rest. AddGun
 * in turn chooses between automatic fire and single shots and ends with the zoom. Nothing is kept
 * between calls: the muzzle and the flash renderers are made once in AddGun and passed down to the
 * fire components.
 */
using Game.Views;

namespace Client.Views;

/// <summary>A weapon as the player sees it in his own hands.</summary>
static class MyWeaponTemplate
{
    /// <summary>
    /// Sets both the number of points in the flight line and, multiplied by the fixed time step,
    /// its draw distance, so the two grow together. With a step of 0.02, for example, the distance
    /// would be 70 * 0.02 = 1.4.
    /// </summary>
    const int FlightPoints = 70;

    /// <summary>
    /// Fills both timings of the zoom settings in AddZoom, for scoped and unscoped guns alike, so a
    /// change here alters them together.
    /// </summary>
    static readonly AnimationConfig _zoomTiming = new()
    {
        Duration = 0.2f,
        UseEase = true,
        EaseType = EaseType.CubicOut,
    };

    public static void Build(SceneObject root, WeaponLook look)
    {
        // Must stay first: GetPart throws a KeyNotFoundException if "Muzzle", "Magazine", "Slide"
        // or "Sight" cannot be found. Require throws if the model itself is missing.
        root.World.Resources.Require<Model>(look.ModelPath).Furnish(root, "ViewHands");
        var weapon = root.Add<ViewMyWeapon>();
        AddHandlingSounds(root, look);
        if (look.Action == WeaponAction.Thrown)
            AddThrow(root, weapon);
        else
            AddGun(root, weapon, look);
        CrosshairTemplate.Add(root, look);
        if (look.Action is WeaponAction.Scoped or WeaponAction.Charged)
            root.Add<ComponentShootingSuccessorSniperCircleViewMyWeapon>().Circle = CrosshairTemplate.AddCircle(root);
    }

    /// <summary>A clip's event "Ready" plays the sound "rifleReady" of a rifle.</summary>
    static void AddHandlingSounds(SceneObject root, WeaponLook look)
    {
        var sounds = root.World.GetSounds(look.Sounds);
        root.Add<ComponentViewMyWeaponSoundGroupContainer>().SoundGroup = sounds;
        // Cuts the weapon's sound prefix off each name, and what is left is the event that plays
        // it. The match is case-sensitive, and sounds with another beginning are left out. Thrown
        // weapons share the prefix "grenade", so a Canister answers to the same events as a
        // Grenade.
        root.Add<ComponentViewMyWeaponSoundEventPlayer>().Sounds =
        [
            .. from sound in sounds
            let name = sound.Info.SoundName
            where name.StartsWith(look.Sounds, StringComparison.Ordinal)
            select new EventSoundInfo(name, name[look.Sounds.Length..]),
        ];
    }

    /// <summary>
    /// Only for weapons that are not thrown: ViewTemplates registers no impact or tracer for those,
    /// and Require would throw on their paths.
    /// </summary>
    static void AddGun(SceneObject root, ViewMyWeapon weapon, WeaponLook look)
    {
        var muzzle = root.Transform.GetPart("Muzzle");
        var flash = EffectTemplates.AddMuzzleFlash(muzzle.Object.AddChild("Flash"), look, size: 0.2f);
        // The flash starts dark. The same renderers go to the muzzle component of whichever fire
        // mode is chosen below.
        flash.SetEnabled(false);
        root.Add<ComponentMagazineViewMyWeapon>().FollowingRoot = root.Transform.GetPart("Magazine");
        root.Add<ComponentSliderViewMyWeapon>().FollowingRoot = root.Transform.GetPart("Slide");
        root.Add<ComponentAutoAimViewMyWeapon>();
        var impacts = root.Add<ComponentImpactViewMyWeapon>();
        impacts.OnWall = root.World.Resources.Require<ViewImpact>(look.ImpactPath);
        impacts.OnBody = root.World.Resources.Require<ViewImpact>(EffectTemplates.BodyImpact);
        // Single, scoped and charged weapons all take the second branch.
        if (look.Action == WeaponAction.Automatic)
            AddAutomaticFire(root, look, muzzle, flash);
        else
            AddSingleShots(root, look, muzzle, flash);
        // Must follow AddSingleShots, because a charged weapon's zoom fetches the slow shooting
        // logic from the root.
        AddZoom(root, weapon, look);
        HandsTemplates.ShowToHandCamera(root);
    }

    static void AddAutomaticFire(SceneObject root, WeaponLook look, Transform muzzle, Renderer[] flash)
    {
        root.Add<ClientLogicFastShooting>();
        root.Add<ComponentAnimatedShootingViewMyWeapon>();
        root.Add<ComponentViewMyWeaponShakeShootingCamera>();
        root.Add<ComponentSpriteMuzzleForFastShootingViewMyWeapon>().MuzzleSprites = flash;
        root.Add<ComponentRecoilForFastShootingViewMyWeapon>().Recoil = MakeRecoil(look, kick: 0.05f, settle: 0.28f);
        var tracers = root.Add<ComponentViewMyWeaponFastShootingProjectiles>();
        // The template at this path must carry a ViewFastBulletProjectile. AddSingleShots asks the
        // same path for a ViewRayProjectile, so a weapon whose action changes needs the other kind
        // of tracer, or Require throws.
        tracers.Projectile = root.World.Resources.Require<ViewFastBulletProjectile>(look.MyTracerPath);
        tracers.PivotProjectileSpawn = muzzle;
        var sound = root.Add<ComponentViewMyWeaponFastShootingSound>();
        sound.FireSoundName = look.ShotSound;
        sound.PivotSoundSpawn = muzzle;
        sound.ReuseAudioSource = false;
        root.Add<ComponentLightingSimpleActiveViewMyWeapon>().Light = muzzle.Object.Add<Light>(light =>
        {
            light.Color = look.Fire;
            // Weak and short: it flickers many times a second, and must never light up much of the picture.
            light.Intensity = 0.35f;
            light.Range = 2;
            light.IsEnabled = false;
        });
        root.Add<ComponentParticlesForFastShootingViewMyWeapon>().Particles =
        [
            muzzle.Object.AddBurst(
                "glow",
                2,
                sparks =>
                {
                    sparks.Loops = true;
                    sparks.Rate = 30;
                    sparks.MaxParticles = 10;
                    sparks.Life = new(0.06f, 0.14f);
                    sparks.Speed = new(3, 7);
                    sparks.Size = new(0.005f, 0.012f);
                    sparks.Stretch = EffectTemplates.Streak;
                    sparks.Spread = 28;
                    sparks.Colors = new(Color.White, look.Fire);
                }
            ),
        ];
    }

    static void AddSingleShots(SceneObject root, WeaponLook look, Transform muzzle, Renderer[] flash)
    {
        root.Add<ClientLogicSlowShooting>();
        AddShotClip(root);
        root.Add<ComponentSpriteMuzzleForSlowShootingViewMyWeapon>().MuzzleSprites = flash;
        root.Add<ComponentRecoilForSlowShootingViewMyWeapon>().Recoil = MakeRecoil(look, kick: 0.07f, settle: 0.25f);
        var ray = root.Add<ComponentRayProjectileViewMyWeapon>();
        ray.Projectile = root.World.Resources.Require<ViewRayProjectile>(look.MyTracerPath);
        ray.PivotProjectileSpawn = muzzle;
        var sound = root.Add<ComponentSoundSlowFireMyWeapon>();
        sound.FireSoundName = look.ShotSound;
        sound.PivotSoundSpawn = muzzle;
    }

    /// <summary>A trigger, since a single shot's flag may rise and fall again between two frames.</summary>
    static void AddShotClip(SceneObject root) =>
        root.Add<ComponentSetAnimatorTriggerForSlowShooting>().AnimatorParamName = HandAnimatorSettingsNames.RepeatFireTrigger;

    /// <summary>
    /// The curve reaches 60% of the kick at half time and all of it at the end, so the view jumps
    /// quickly and then slows. A Rifle with a kick of 0.48 gives 0, 0.288 and 0.48; a Carbine with
    /// 2.6 gives 0, 1.56 and 2.6.
    /// </summary>
    static RecoilSettings MakeRecoil(WeaponLook look, float kick, float settle) =>
        new()
        {
            RecoilBehaviour = Curve.Straight((0, 0), (0.5f, look.Kick * 0.6f), (1, look.Kick)),
            RecoilTime = kick,
            StabilizationTime = settle,
            ZoomCompensation = true,
        };

    static void AddZoom(SceneObject root, ViewMyWeapon weapon, WeaponLook look)
    {
        var pose = HandsTemplates.GetClip(root.World.Resources.Require<Model>(HandsTemplates.ModelPath), look, "Aim");
        // Adds the pivot's first position in the aim clip to the sight's place on the weapon,
        // without any turn of the pivot. The offset below negates X and Y to bring the sight to
        // the middle. A sight at (0.1, -0.2) gives an offset of (-0.1, 0.2), or (-0.1, 0) with a
        // scope, which takes off another 0.2. First throws if the clip has no "WeaponPivot" track.
        var sight =
            pose.Tracks.First(track => track.Target == "WeaponPivot").Positions.Span[0] + root.Transform.GetPart("Sight").LocalPosition;
        var hasScope = look.Action is WeaponAction.Scoped or WeaponAction.Charged;
        // An open sight comes before the eye. A scope's picture fills the screen, so its weapon sinks out of the view.
        weapon.CustomOffsetForHandSettings.Add(new(look.Clips, default, new(-sight.X, -sight.Y - (hasScope ? 0.2f : 0), -0.04f), default));
        if (hasScope)
            weapon.InputVariantID = GUIControllerPlayerInputScreen.VariantSniper;
        // Exactly one zoom component is added, and the choices must share a type that has
        // ZoomSettings, which is set after the switch. The charged one also needs the shooting
        // logic, so that has to be on the root already.
        var zoom = look.Action switch
        {
            WeaponAction.Scoped => root.Add<ComponentSimpleSniperZoomViewMyWeapon>(),
            WeaponAction.Charged => root.Add<ComponentSplitterSniperZoomViewMyWeapon>(scope =>
                scope.ComponentSlowShooting = root.Get<IClientLogicSlowShooting>()!
            ),
            _ => root.Add<ComponentSimpleZoomViewMyWeapon>(),
        };
        zoom.ZoomSettings = new(_zoomTiming, _zoomTiming);
    }

    /// <summary>
    /// The throw curve below is straight between its points: a camera Y of 0 gives 0.22, 0.5 gives
    /// 0.11, and 1 or -1 gives 0.
    /// </summary>
    static void AddThrow(SceneObject root, ViewMyWeapon weapon)
    {
        weapon.InputVariantID = GUIControllerPlayerInputScreen.VariantThrowable;
        HandsTemplates.ShowToHandCamera(root);
        var logic = root.Add<ClientLogicThrowGrenade>();
        logic.ThrowPivot = root.Transform;
        // A level throw makes an arc; one straight up or down goes where the player looks.
        logic.BehaviourYDirectionFromYCamera = Curve.Straight((-1, 0), (0, 0.22f), (1, 0));
        AddShotClip(root);
        var flight = root.Add<ComponentTrajectoryDrawerAtAimViewMyWeapon>();
        // The same pivot as the throw logic's, so that the drawn path starts where the throw does.
        flight.TrajectoryStartPivot = logic.ThrowPivot;
        flight.DrawDistance = FlightPoints * World.FixedDeltaTime;
        flight.LerpSpeed = 25;
        // The world's camera draws the line, so that walls hide it.
        flight.Line = root.AddChild("Flight")
            .Add<LineRenderer>(line =>
            {
                line.IsLocal = true;
                line.Count = FlightPoints;
                line.Material = root.World.GetEffect("ray");
                line.StartWidth = 0.035f;
                line.EndWidth = 0.9f;
                line.StartColor = Color.Hex("#FFB81EE0");
                line.EndColor = Color.Hex("#FF8A14");
                line.CastsShadow = false;
                line.IsEnabled = false;
            });
    }
}
