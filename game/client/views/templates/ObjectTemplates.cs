/*
 * Registers and builds the objects of a match that are not weapons or characters. Register ties
 * each path to a builder, which receives a root and adds models, effects and components to it. The
 * builders make the visible parts first and then hand them to the components that move, hide or
 * recolour them. The grenade and the heal point are built alike: each gives its main component a
 * container on the root, and each gets its sound through AddSound.
 */
using Game.Components;

namespace Client.Views;

/// <summary>Grenades in flight, pickups and capture points.</summary>
static class ObjectTemplates
{
    public const string Grenade = "Projectiles/ViewGrenade";

    /// <summary>
    /// Degrees about X that lay the grenade's marker and the heal point's timer level. The heal
    /// point's spark emitter is turned by the negative.
    /// </summary>
    static readonly Vector3 _flat = new(90, 0, 0);

    public static void Register(Library library)
    {
        // Adds nothing to the root, but the path must still have a template to be found.
        library.AddTemplate(MatchContent.ClientAnchor, _ => { });
        library.AddTemplate(MatchContent.CapturePointView, BuildCapturePoint);
        library.AddTemplate(MatchContent.HealPointView, BuildHealPoint);
        library.AddTemplate(Grenade, BuildGrenade);
    }

    static void BuildGrenade(SceneObject root)
    {
        var world = root.World;
        // The model has its own child, so that its scale and tilt stay off the root, where the
        // explosion and the marker are added.
        var body = root.AddChild("Body");
        world.Resources.Require<Model>("models/grenade").Furnish(body, "ViewCharacter");
        body.Transform.GetPart("Pin").Object.Active = false;
        // Larger than in the hand: one must see it coming.
        body.Transform.LocalScale = new(1.6f);
        body.Transform.LocalEuler = new(20, 0, 70);
        body.Add<TrailRenderer>(trail =>
        {
            trail.Material = world.GetEffect("ray");
            trail.Seconds = 0.35f;
            trail.StartWidth = 0.22f;
            // Both colours are the same but for the last pair of digits, the opacity, which goes
            // from B0 to 00, so the trail fades out without changing its tint.
            trail.Colors = new(Color.Hex("#FFF4DCB0"), Color.Hex("#FFF4DC00"));
            trail.CastsShadow = false;
        });
        root.Add<ClientGrenadeProjectile>(grenade =>
        {
            grenade.ComponentContainer = root.Add<UniversalComponentContainer>();
            grenade.Body = body.Transform;
            grenade.Explosion = EffectTemplates.AddExplosion(root);
        });
        root.Add<ClientComponentGrenade>().ViewRoot = body.Transform;
        // The marker starts hidden, and its object is handed over so that the component can show
        // it.
        root.Add<ClientComponentCircleMarker>(marker =>
        {
            marker.SourceMaterial = EffectTemplates.NewMaterial(world.Resources, Material.Disc, "effects/circle");
            marker.Renderer = root.AddQuad("Marker", marker.SourceMaterial, new(5), default, _flat);
            marker.MarkerRoot = marker.Renderer.Object;
            marker.MarkerRoot.Active = false;
            // Rises in a straight line with the camera's distance: 0.35 at 2, 0.675 at 11 and 1 at
            // 20.
            marker.CameraDistanceBehaviour = Curve.Straight((2, 0.35f), (20, 1));
        });
        AddSound(root, "grenade", "explosionGrenade");
    }

    static void BuildHealPoint(SceneObject root)
    {
        root.World.Resources.Require<Model>("models/heal").Furnish(root, "HealView");
        var green = Color.Hex("#5CF29A");
        var kit = root.Transform.GetPart("Kit").Object;
        kit.Add<Rotator>().EulerAngles = new(0, 70, 0);
        // Colored returns a copy, so the green does not reach the material it was made from. The
        // quad and the cooldown component below both get this copy.
        var ring = EffectTemplates.NewMaterial(root.World.Resources, Material.Disc, "hud/ring").Colored(green);
        // Raised by 0.06, to keep it out of the plane of a floor at the root's height.
        var timer = root.AddQuad("Timer", ring, new(1.5f), new(0, 0.06f, 0), _flat);
        root.Add<ClientMapObject>().ComponentContainer = root.Add<UniversalComponentContainer>();
        // Kit and timer take turns: the kit belongs to the normal state, the timer ring to the
        // destroyed one, while the cooldown runs.
        root.Add<ClientComponentSceneObjectActiveByState>(states =>
        {
            states.WhenNormal = kit;
            states.WhenDestroyed = timer.Object;
        });
        root.Add<ClientComponentCooldownSetMaterial>(cooldown =>
        {
            cooldown.CooldownCalculator = root.Add<ClientComponentCooldownCalculator>();
            cooldown.SourceMaterial = ring;
            cooldown.Renderer = timer;
        });
        var sparks = root.AddBurst(
            "spark",
            18,
            emitter =>
            {
                emitter.Radius = 0.6f;
                emitter.Speed = new(1, 2.5f);
                emitter.Size = new(0.15f, 0.3f);
                // White turns to full green by 0.3 of a particle's life, then the green fades to
                // nothing at its end.
                emitter.Colors = new((0, Color.White), (0.3f, green), (1, green.Fade(0)));
            }
        );
        sparks.Transform.LocalPosition = new(0, 0.7f, 0);
        sparks.Transform.LocalEuler = -_flat;
        root.Add<ClientComponentPlayParticleByState>().Particles = sparks;
        AddSound(root, BattleSounds.Character, "heal");
    }

    static void BuildCapturePoint(SceneObject root)
    {
        root.World.Resources.Require<Model>("models/capture").Furnish(root, "CaptureView");
        var beacon = root.Transform.GetPart("Beacon");
        beacon.Object.Add<Rotator>().EulerAngles = new(0, 45, 0);
        // Measured from the beacon itself, so that it does not fill the view of a player who
        // stands on the point.
        beacon.Object.Add<HiddenNearCamera>(hidden =>
        {
            hidden.Center = beacon;
            hidden.Radius = 2;
        });
        root.Add<ClientControllerCapturePoint>(point =>
        {
            point.Ring = root.Transform.GetPart("Ring");
            point.Pivot2DUI = root.Transform.GetPart("Pivot2DUI");
            // An empty pivot for the controller to turn. The trail is its child and is carried
            // along; it starts switched off.
            point.Rotator = root.AddChild("Rotator").Transform;
            point.Rotator.LocalPosition = new(0, 0.35f, 0);
            point.TrailRenderer = point
                .Rotator.Object.AddChild("Trail")
                .Add<TrailRenderer>(trail =>
                {
                    trail.Material = root.World.GetEffect("ray");
                    trail.Seconds = 2.4f;
                    trail.StartWidth = 0.45f;
                    trail.EndWidth = 0.2f;
                    trail.CastsShadow = false;
                    trail.IsEnabled = false;
                });
        });
    }

    /// <summary>The sound is heard when the entity is destroyed.</summary>
    static void AddSound(SceneObject root, string group, string sound) =>
        root.Add<ClientComponentPlaySoundByState>(player =>
        {
            // The name must be one from this group, since the player component looks for its
            // sounds here.
            player.SoundComponent = root.Add<ClientComponentSounds>(sounds => sounds.SoundGroup = root.World.GetSounds(group));
            player.SoundName = sound;
        });
}
