/*
 * Makes the materials and builds the objects for effects drawn in the world. Register enters one
 * material per picture, the shade and the body impact; GetEffect later finds a material by the
 * same path, so registration has to come first. The builders take a WeaponLook for colour and kind
 * and rest on two helpers, AddQuad for flat pictures and AddBurst for particles. Effects with
 * several emitters hang the later ones below the first and return that one for the caller to play.
 */
using Game.Views;

namespace Client.Views;

/// <summary>Muzzle flashes, tracers, impacts and explosions.</summary>
public static class EffectTemplates
{
    /// <summary>The material of the soft shade below a character.</summary>
    public const string Shade = "shade";

    /// <summary>The effect at the point where the player's own shot hits an enemy.</summary>
    public const string BodyImpact = "Effects/BodyImpact";

    /// <summary>The pictures of content/pictures/effects that are drawn in the world.</summary>
    public static IReadOnlyList<string> Pictures { get; } =
    ["muzzleFront", "muzzleSide", "muzzleEnergy", "tracer", "ray", "explosion", "shockwave", "smoke", "spark", "glow", "circle"];

    /// <summary>The length of a spark divided by its width.</summary>
    public const float Streak = 5;

    /// <summary>
    /// Given to the fire, the shock wave and the smoke of an explosion, but not to its sparks.
    /// </summary>
    static readonly int _ground = Layers.Of(PhysicsLayers.Level);

    /// <summary>A square of 1 m around the origin, facing along Z, with the picture's right at +X.</summary>
    static readonly Mesh _quad = new(
        "Quad",
        [new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)],
        [0, 1, 2, 0, 2, 3]
    )
    {
        Uvs = new Vector2[] { new(0, 1), new(0, 0), new(1, 0), new(1, 1) },
        Normals = Enumerable.Repeat(-Vector3.UnitZ, 4).ToArray(),
    };

    public static void Register(Library library)
    {
        // A picture has to be in the list to get a material here; GetEffect with a name that isn't
        // registered has nothing to find.
        foreach (var picture in Pictures)
            library.AddSettings(MaterialPath(picture), resources => NewMaterial(resources, Material.Unlit, "effects/" + picture));
        // Registered apart from the loop because no picture is called "shade": the material
        // borrows the one named "glow".
        library.AddSettings(MaterialPath(Shade), MakeShade);
        library.AddTemplate(BodyImpact, root => root.Add<ViewImpact>().Impact = AddBodyImpact(root));
    }

    /// <summary>The material that shows one of the <see cref="Pictures"/>. All users share it.</summary>
    public static Material GetEffect(this World world, string picture) => world.Resources.Require<Material>(MaterialPath(picture));

    /// <summary>
    /// The picture is a path below "pictures/", so "effects/glow" loads "pictures/effects/glow".
    /// Two-sided drawing matters for the crossed flames of a muzzle flash, which can be seen from
    /// either side.
    /// </summary>
    public static Material NewMaterial(Resources resources, string shader, string picture) =>
        new(shader, picture)
        {
            Blend = Blend.Clear,
            IsTwoSided = true,
            MainTexture = resources.Require<Texture>("pictures/" + picture),
        };

    static Material MakeShade(Resources resources)
    {
        // A material of its own rather than the shared "glow" one, since the black set next would
        // otherwise darken the sparks of impacts and explosions too.
        var shade = NewMaterial(resources, Material.Unlit, "effects/glow");
        shade.Color = Color.Black.Fade(0.33f);
        return shade;
    }

    /// <summary>A flat picture of a size in metres.</summary>
    public static MeshRenderer AddQuad(
        this SceneObject parent,
        string name,
        Material material,
        Vector2 size,
        Vector3 position,
        Vector3 euler
    )
    {
        var quad = parent.AddChild(name);
        quad.Transform.LocalPosition = position;
        quad.Transform.LocalEuler = euler;
        // The mesh measures 1 m by 1 m, so the scale is the size itself: (0.5, 0.25) gives a
        // picture half a metre wide and a quarter high, as long as no parent is scaled.
        quad.Transform.LocalScale = new(size, 1);
        return quad.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = _quad;
            // The material is not copied here. Changing its properties through one quad would
            // change them for its other users, so a tint belongs on a separate material passed in
            // by the caller.
            renderer.Material = material;
            renderer.CastsShadow = false;
        });
    }

    /// <summary>Particles that all leave at once when the emitter is played.</summary>
    public static ParticleEmitter AddBurst(this SceneObject parent, string picture, int count, Action<ParticleEmitter> setUp) =>
        parent
            .AddChild(picture)
            .Add<ParticleEmitter>(emitter =>
            {
                emitter.Material = parent.World.GetEffect(picture);
                emitter.CastsShadow = false;
                emitter.Burst = count;
                // One burst fills the limit exactly, and the rate of 0 lets nothing follow it.
                emitter.MaxParticles = count;
                emitter.Rate = 0;
                emitter.Duration = 0.01f;
                // Runs last, so a caller can override any of the values above.
                setUp(emitter);
            });

    /// <summary>
    /// A star that is seen along the barrel and two crossed flames that are seen from the side. It spins, so no two shots look alike.
    /// </summary>
    public static Renderer[] AddMuzzleFlash(SceneObject flash, WeaponLook look, float size)
    {
        var world = flash.World;
        // The caller's size is scaled by the weapon's own factor, and the measures below follow
        // from the product: 0.42 with a FlashSize of 1.5 becomes 0.63.
        size *= look.FlashSize;
        // Turns about Z alone, the axis of the barrel, so the flames keep pointing forward while
        // they spin.
        flash.Add<Rotator>().EulerAngles = new(0, 0, 1310);
        var star = world.GetEffect(look.IsEnergy ? "muzzleEnergy" : "muzzleFront");
        var flame = world.GetEffect(look.IsEnergy ? "glow" : "muzzleSide");
        // Only energy weapons are tinted with the fire colour. The others show their pictures in
        // the colours they were drawn in.
        if (look.IsEnergy)
        {
            star = star.Colored(look.Fire);
            flame = flame.Colored(look.Fire);
        }
        // Each flame is 1.8 sizes long and centred 0.85 sizes ahead, so it begins 0.05 sizes
        // behind the origin and ends 1.75 ahead of it. At a size of 0.42 that is from -0.02 m to
        // about 0.74 m, which leaves no gap at the muzzle.
        return
        [
            flash.AddQuad("Star", star, new(size), new(0, 0, size * 0.15f), default),
            flash.AddQuad("Flame", flame, new(size * 1.8f, size * 0.9f), new(0, 0, size * 0.85f), new(0, -90, 0)),
            flash.AddQuad("Flame", flame, new(size * 1.8f, size * 0.9f), new(0, 0, size * 0.85f), new(90, -90, 0)),
        ];
    }

    /// <summary>
    /// An automatic weapon gets a flying bullet and any other action a ray. HeldWeaponTemplate
    /// makes the same split when it requires a projectile type from TracerPath, so the two choices
    /// must change together.
    /// </summary>
    public static ViewProjectileBase BuildTracer(SceneObject root, WeaponLook look)
    {
        var line = root.Add<LineRenderer>(renderer =>
        {
            renderer.Count = 2;
            renderer.CastsShadow = false;
            renderer.IsEnabled = false;
            renderer.StartColor = look.Fire;
            renderer.EndColor = look.Fire;
        });
        return look.Action == WeaponAction.Automatic ? AddBullet(root, line, look) : AddRay(root, line, look);
    }

    /// <summary>A fireball with sparks, a shock wave along the ground and lingering smoke. Playing the first emitter plays all of them.</summary>
    public static ParticleEmitter AddExplosion(SceneObject parent)
    {
        // The returned emitter is also the parent of the three bursts below, which therefore share
        // its position and its turn.
        var fire = parent.AddBurst(
            "explosion",
            9,
            emitter =>
            {
                emitter.Life = new(0.3f, 0.5f);
                emitter.Speed = new(3, 10);
                emitter.Size = new(1.7f, 2.7f);
                emitter.Growth = 1.8f;
                emitter.Spread = 85;
                emitter.Drag = 0.98f;
                emitter.GroundLayers = _ground;
                // The last colour has an alpha of 00, so the fire fades away instead of vanishing
                // at the end of its life.
                emitter.Colors = new((0, Color.White), (0.45f, Color.Hex("#FFD9A0")), (1, Color.Hex("#50302000")));
            }
        );
        fire.Transform.LocalPosition = new(0, 0.7f, 0);
        // A turn of -90 degrees about X points the Z axis straight up, away from the ground.
        fire.Transform.LocalEuler = new(-90, 0, 0);
        fire.Object.AddBurst(
            "shockwave",
            1,
            emitter =>
            {
                emitter.Life = new(0.35f);
                // The wave has no speed: it stays where it starts and spreads only by growing.
                emitter.Speed = default;
                emitter.Size = new(3);
                emitter.Growth = 3.5f;
                emitter.IsFlat = true;
                emitter.GroundLayers = _ground;
                emitter.Colors = new(Color.Hex("#FFD9A0"), Color.Hex("#FFB46000"));
            }
        );
        fire.Object.AddBurst(
            "glow",
            36,
            emitter =>
            {
                emitter.Life = new(0.4f, 1);
                emitter.Speed = new(7, 16);
                emitter.Size = new(0.05f, 0.12f);
                // With Size taken as the width, sparks 0.05 to 0.12 wide become streaks 0.25 to
                // 0.6 long.
                emitter.Stretch = Streak;
                emitter.Growth = 0.3f;
                emitter.Spread = 85;
                emitter.Gravity = 12;
                emitter.Drag = 0.7f;
                emitter.Colors = new((0, Color.Hex("#FFF0B0")), (0.6f, Color.Hex("#FF9A28")), (1, Color.Hex("#FF501000")));
            }
        );
        fire.Object.AddBurst(
            "smoke",
            7,
            emitter =>
            {
                emitter.Life = new(1.2f, 2);
                emitter.Speed = new(1.5f, 4.5f);
                emitter.Size = new(1.4f, 2);
                emitter.Growth = 2;
                emitter.Spread = 70;
                // The opposite sign to the sparks' 12: smoke drifts upwards while sparks fall.
                emitter.Gravity = -1.2f;
                emitter.Drag = 0.9f;
                emitter.GroundLayers = _ground;
                // Smoke starts out clear and is densest at 0.22 of its life. For lives of 1.2 and
                // 2 seconds that is after 0.26 and 0.44 seconds, just as the fire, which lives 0.3
                // to 0.5 seconds, burns out. Earlier keys would hide the fireball.
                emitter.Colors = new((0.06f, Color.Hex("#3A343000")), (0.22f, Color.Hex("#403A36C8")), (1, Color.Hex("#8A858000")));
            }
        );
        return fire;
    }

    static ViewFastBulletProjectile AddBullet(SceneObject root, LineRenderer streak, WeaponLook look)
    {
        // The points are relative to the object, so the streak travels with the bullet and nobody
        // has to move its ends. Its far end lies 5 units ahead along Z.
        streak.IsLocal = true;
        streak.Material = root.World.GetEffect("tracer");
        streak[1] = new(0, 0, 5);
        streak.StartWidth = 0.1f;
        streak.EndWidth = 0.16f;
        // Replaces the plain fire colour set in BuildTracer. The front end goes 60% of the way to
        // white: a channel of 0.5 becomes 0.8.
        streak.EndColor = Color.Lerp(look.Fire, Color.White, 0.6f);
        return root.Add<ViewFastBulletProjectile>(bullet =>
        {
            bullet.MoveSpeed = 150;
            // Well above the trail's 0.07 seconds, so the trail can run out before the bullet is
            // done.
            bullet.LifeTimeAfterMoveCompleted = 0.45f;
            bullet.Streak = streak;
            bullet.Trail = root.Add<TrailRenderer>(trail =>
            {
                trail.Material = root.World.GetEffect("ray");
                trail.Seconds = 0.07f;
                trail.StartWidth = 0.12f;
                trail.EndWidth = 0.02f;
                trail.Colors = new(look.Fire, look.Fire.Fade(0));
                trail.CastsShadow = false;
                // Switched off at first, like the streak; the bullet holds a reference to both.
                trail.IsEnabled = false;
            });
        });
    }

    /// <summary>
    /// The line widens from its first point to its second, and an energy weapon's is about twice as
    /// thick at both ends.
    /// </summary>
    static ViewRayProjectile AddRay(SceneObject root, LineRenderer line, WeaponLook look)
    {
        line.Material = root.World.GetEffect("ray");
        line.StartWidth = look.IsEnergy ? 0.06f : 0.03f;
        line.EndWidth = look.IsEnergy ? 0.3f : 0.16f;
        return root.Add<ViewRayProjectile>(ray =>
        {
            ray.Line = line;
            ray.LifeTime = 0.45f;
            // The single-shot curve begins to climb only at 0.5, the other one at 0. At 0.6 the
            // first gives 0.2 and the second about 0.43.
            ray.CurveAlpha =
                look.Action == WeaponAction.SingleShot ? Curve.Straight((0.5f, 0), (1, 1)) : Curve.Straight((0, 0), (0.7f, 0.5f), (1, 1));
        });
    }

    /// <summary>Sparks and a little dust. Playing the first emitter plays both.</summary>
    public static ParticleEmitter AddImpact(SceneObject root, WeaponLook look)
    {
        var sparks = root.AddBurst(
            "glow",
            6,
            emitter =>
            {
                emitter.Life = new(0.12f, 0.3f);
                emitter.Speed = new(1.5f, 5);
                emitter.Size = new(0.035f, 0.07f);
                emitter.MaxSizeByDistance = 0.03f;
                emitter.Stretch = Streak;
                emitter.Growth = 0.2f;
                emitter.Spread = 65;
                emitter.Gravity = 9;
                emitter.Colors = new(Color.White, look.Fire);
            }
        );
        var dust = sparks.Object.AddBurst(
            "smoke",
            2,
            emitter =>
            {
                emitter.Life = new(0.3f, 0.42f);
                emitter.Speed = new(0.4f, 1.2f);
                emitter.Size = new(0.18f, 0.28f);
                emitter.MaxSizeByDistance = 0.15f;
                emitter.Growth = 2.6f;
                emitter.Colors = new(Color.Hex("#8F877CC0"), Color.Hex("#B8B0A400"));
            }
        );
        // A little farther from the eye, or it would be drawn over the sparks.
        dust.Transform.LocalPosition = new(0, 0, -0.05f);
        return sparks;
    }

    /// <summary>A puff in the colour of an enemy's armour, small enough to leave him in view.</summary>
    static ParticleEmitter AddBodyImpact(SceneObject root)
    {
        // The colour is read when the effect is built, so an effect that already exists keeps the
        // one it got.
        var armour = root.World.Resources.Require<ClientViewConfig>(ClientViewConfig.Path).GetTeamColor(UnionType.Enemy);
        return root.AddBurst(
            "smoke",
            5,
            emitter =>
            {
                emitter.Life = new(0.18f, 0.32f);
                emitter.Speed = new(0.8f, 2.5f);
                emitter.Size = new(0.22f, 0.32f);
                emitter.MaxSizeByDistance = 0.15f;
                emitter.Growth = 2;
                emitter.Spread = 80;
                // Starts 55% of the way from the armour colour to white, so a channel of 0.2
                // becomes 0.64, then turns to the armour colour while it fades out.
                emitter.Colors = new(Color.Lerp(armour, Color.White, 0.55f), armour.Fade(0));
            }
        );
    }

    /// <summary>
    /// Registration and GetEffect both form their key here, which keeps them in step: "glow"
    /// becomes "Effects/Materials/glow".
    /// </summary>
    static string MaterialPath(string picture) => "Effects/Materials/" + picture;
}
