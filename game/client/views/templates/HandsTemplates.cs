/*
 * Builds what the player sees of himself. BuildRig makes the lasting part: a camera pivot, the
 * hands' holder below it with its tremble, and the sound of steps. BuildHands fills another root
 * for one weapon with the hands model, its pivots, that weapon's clips and the state graph from
 * MakeGraph. Clips are found by the weapon's prefix, an underscore and an action, and the
 * parameters in HandAnimatorSettingsNames drive both graphs.
 */
using Game.Sound;
using Names = Client.Views.HandAnimatorSettingsNames;

namespace Client.Views;

/// <summary>The first-person rig, and the player's hands with the clips of one weapon.</summary>
static class HandsTemplates
{
    public const string ModelPath = "models/hands";

    public static void Register(Library library) => library.AddTemplate(ClientMyCharacter.TemplatePath, BuildRig);

    public static void BuildHands(SceneObject root, WeaponLook look)
    {
        var model = root.World.Resources.Require<Model>(ModelPath);
        model.Furnish(root, "HandsView");
        root.Add<HandAnimationSettings>(hands =>
        {
            hands.ID = look.Clips;
            hands.WeaponPivot = root.Transform.GetPart("WeaponPivot");
            hands.MagazinePivot = root.Transform.GetPart("MagazinePivot");
            hands.SliderPivot = root.Transform.GetPart("SliderPivot");
            // Both times come from the clips' own lengths, so they stay right when a clip is made
            // longer or shorter.
            hands.ActivateNormalTime = GetClip(model, look, "Activate").Seconds;
            hands.ReloadNormalTime = GetClip(model, look, "Reload").Seconds;
            hands.AnimationEvents = root.Add<AnimationEventReceiver>();
            hands.Animator = root.Add<Animator>(animator =>
            {
                animator.Graph = MakeGraph(look);
                // The model holds clips of several weapons. The underscore is part of the test so
                // that a set called "gun" does not also take the clips of "gun2".
                animator.Clips = [.. model.Clips.Where(clip => clip.Name.StartsWith(look.Clips + "_", StringComparison.Ordinal))];
            });
        });
        root.Paint("team", root.World.Resources.Require<ClientViewConfig>(ClientViewConfig.Path).GetTeamColor(UnionType.Union));
        // Comes after the model is in place, because it changes only the objects that exist below
        // the root at this moment.
        ShowToHandCamera(root);
    }

    /// <summary>
    /// First throws if the clip is missing, so each weapon's set needs at least "Activate" and
    /// "Reload" for BuildHands to succeed.
    /// </summary>
    public static AnimationClip GetClip(Model hands, WeaponLook look, string action) =>
        hands.Clips.First(clip => clip.Name == $"{look.Clips}_{action}");

    /// <summary>Only the hand camera draws these objects. Without a body they cast no shadow.</summary>
    public static void ShowToHandCamera(SceneObject root)
    {
        root.SetLayerBelow(PhysicsLayers.Hands);
        var renderers = new List<Renderer>();
        // Inactive objects are included, or a part switched on later would still cast a shadow.
        root.GetAllBelow(renderers, alsoInactive: true);
        foreach (var renderer in renderers)
            renderer.CastsShadow = false;
    }

    static void BuildRig(SceneObject root) =>
        root.Add<ClientMyCharacter>(rig =>
        {
            var eye = root.AddChild("CameraPivot");
            // The holder is a child of the camera pivot, so it follows the view, while the tremble
            // moves the holder alone and leaves the camera steady.
            var hands = eye.AddChild("Hands");
            rig.CameraPivot = eye.Transform;
            rig.Hand = hands.Add<ViewMyHand>();
            rig.Hand.TransitionSpeedRunToMove = 7;
            rig.Hand.HandCameraAnimator = AddShake(hands);
            rig.CharacterSoundController = root.Add<CharacterSoundController>(steps =>
            {
                steps.SoundGroupContainer = root.Add<SoundGroupContainer>(container =>
                    container.Group = root.World.GetSounds(BattleSounds.Steps)
                );
            });
        });

    /// <summary>An uneven tremble of a millimetre or two, on top of the firing clip's steady beat.</summary>
    static Animator AddShake(SceneObject hands)
    {
        // The first and last steps are both zero, so the loop closes without a jump.
        Vector3[] millimetres =
        [
            default,
            new(1.2f, 0.6f, -2),
            new(-0.8f, -0.9f, 0),
            new(0.3f, 1.1f, -3),
            new(-1.3f, 0.2f, -1),
            new(0.9f, -0.7f, -2),
            default,
        ];
        var graph = new AnimatorGraph();
        var layer = graph.AddLayer(Names.Layer);
        var still = layer.AddState("Still");
        var shake = layer.AddState("Shake", "Shake", loops: true);
        still.To(shake, 0).When(Names.Shooting);
        shake.To(still, 0.1f).Unless(Names.Shooting);
        return hands.Add<Animator>(animator =>
        {
            animator.Graph = graph;
            // The track carries the holder's own name, which ties it to that object. Dividing by
            // 1000 turns millimetres into metres: (1.2, 0.6, -2) becomes (0.0012, 0.0006, -0.002).
            animator.Clips = [new("Shake", 0.27f, [new(hands.Name) { Positions = Array.ConvertAll(millimetres, step => step / 1000) }])];
        });
    }

    static AnimatorGraph MakeGraph(WeaponLook look)
    {
        var graph = new AnimatorGraph();
        // In this graph only the transitions of automatic weapons use these two. Declaring them
        // here gives the graph of every weapon the same parameters, whatever its action.
        graph.Declare(Names.RepeatFire, ParameterKind.Bool);
        graph.Declare(Names.Shooting, ParameterKind.Bool);
        var layer = graph.AddLayer(Names.Layer);
        var clips = look.Clips + "_";
        // One value blends three clips: 0 is idle, 0.5 walk and 1 run, so 0.25 is half idle and
        // half walk.
        var idle = layer.AddState(
            "Idle",
            new ClipBlend(Names.MoveAndIdle).Add(0, clips + "Idle").Add(0.5f, clips + "Walk").Add(1, clips + "Run")
        );
        var activate = layer.AddState("Activate", clips + "Activate");
        var reload = layer.AddState("Reload", clips + "Reload");
        var aim = layer.AddState("Aim", clips + "Aim", loops: true);
        var jump = layer.AddState("Jump", clips + "Jump");
        var shot = layer.AddState("Shot", clips + (look.Action == WeaponAction.Thrown ? "Throw" : "Repeat"));
        layer.FromAny(activate, 0).On(Names.RestartActivate);
        layer.FromAny(activate, 0).When(Names.Activate);
        // The real grenade leaves at once, so the throw skips its wind-up.
        if (look.Action == WeaponAction.Thrown)
            layer.FromAny(shot, 0.05f).On(Names.RepeatFireTrigger).StartingAt(0.26f);
        else
            layer.FromAny(shot, 0).On(Names.RepeatFireTrigger);
        layer.FromAny(reload, 0.12f).When(Names.Reload);
        activate.To(idle).Unless(Names.Activate);
        reload.To(idle, 0.15f).Unless(Names.Reload);
        if (look.Action == WeaponAction.Automatic)
        {
            var fire = layer.AddState("Fire", clips + "Shoot", loops: true);
            // Needs both flags to start, but losing Shooting alone ends it. When Aim is set both
            // exits below apply, so the narrower one, to aim, stands first.
            layer.FromAny(fire, 0.03f).When(Names.Shooting).When(Names.RepeatFire);
            fire.To(aim, 0.1f).When(Names.Aim).Unless(Names.Shooting);
            fire.To(idle, 0.2f).Unless(Names.Shooting);
        }
        else if (look.Action == WeaponAction.Thrown)
        {
            // Plays the reload clip after a throw to bring up the next grenade. Its transition is
            // added ahead of the general exits of the shot below, which also apply at the end of
            // the clip.
            var next = layer.AddState("NextGrenade", clips + "Reload");
            shot.To(next, 0).AtEnd();
            next.To(idle).AtEnd();
        }
        // With Aim set, this exit and the next both hold at the end of the shot, so the one with
        // the extra condition is placed first.
        shot.To(aim).When(Names.Aim).AtEnd();
        shot.To(idle, 0.15f).AtEnd();
        idle.To(aim, 0.12f).When(Names.Aim);
        idle.To(jump).When(Names.Jump);
        jump.To(aim, 0.12f).When(Names.Aim);
        jump.To(idle, 0.2f).Unless(Names.Jump);
        aim.To(idle, 0.2f).Unless(Names.Aim);
        return graph;
    }
}
