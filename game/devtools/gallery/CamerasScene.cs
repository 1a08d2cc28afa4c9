/*
 * Layers decide which camera sees what: the eye skips the hands and the preview, and each of the
 * other two cameras sees only its own layer. The preview camera draws into a texture, which a
 * sprite in front of the eye shows as a screen in the world. The steps then animate the hands and
 * turn the figure.
 */
namespace Game.DevTools;

/// <summary>Three cameras in one picture: the world, the own hands on top of it, and a preview on a screen in the world.</summary>
[SceneGroup(SceneGroup.Rendering)]
sealed class CamerasScene : DeveloperScene
{
    protected override void Build()
    {
        AddDaylight();
        AddArena();
        var hands = World.Layers["Hands"];
        var preview = World.Layers["Preview"];
        var eye = Object.AddChild("Eye").Add<Camera>(camera => camera.Layers = ~Layers.Of(hands, preview));
        eye.Transform.Set(new Vector3(-8, 1.62f, -20), Rotations.FromEuler(2, 20));
        eye.Object.AddChild("Hand camera")
            .Add<Camera>(camera =>
            {
                camera.Layers = Layers.Of(hands);
                // Keeps the eye's picture but forgets its depths, so nearby walls can't cover the
                // hands. The draw order makes this camera come after the eye.
                camera.Clear = CameraClear.Depth;
                camera.DrawOrder = 1;
                // Hands are very close to the camera and would be cut off by a larger near
                // distance.
                camera.Near = 0.02f;
                camera.FieldOfView = 55;
            });

        var rig = eye.Object.AddChild("Hands");
        var model = World.Resources.Load<Model>("models/hands")!;
        model.Furnish(rig, "HandsView");
        // The pivot is searched for by name, so the hands must be furnished first.
        var weapon = World.Find("WeaponPivot")!.AddChild("Rifle");
        World.Resources.Load<Model>("models/rifle")!.Furnish(weapon, "ViewHands");
        // Comes after the models are attached, so that their objects get the layer too.
        rig.SetLayerBelow(hands);
        var graph = new AnimatorGraph();
        var clips = graph.AddLayer("Base");
        foreach (var clip in new[] { "Idle", "Run", "Aim" })
            clips.AddState(clip, "Rifle_" + clip, loops: true);
        var animator = rig.Add<Animator>(animator =>
        {
            animator.Graph = graph;
            animator.Clips = model.Clips;
        });

        var target = new RenderTexture(400, 500);
        var figure = Object.AddChild("Figure");
        // Stands 50 m below the arena, and the preview camera's position uses the same offset;
        // move both together.
        figure.Transform.Set(new Vector3(0, -50, 0), Rotations.FromEuler(0, 160));
        World.Resources.Load<Model>("models/soldier")!.Furnish(figure, "SoldierView");
        figure.SetLayerBelow(preview);
        var camera = Object
            .AddChild("Preview camera")
            .Add<Camera>(camera =>
            {
                camera.Target = target;
                camera.NeedsTarget = true;
                camera.Layers = Layers.Of(preview);
                camera.FieldOfView = 30;
                camera.Background = Color.Hex("#1B2733F0");
            });
        camera.Transform.Set(new Vector3(0, -48.9f, -4.2f), Rotations.FromEuler(3, 0));
        var screen = Object
            .AddChild("Screen")
            .Add<SpriteRenderer>(shown => shown.Sprite = new Sprite("preview", target) { PixelsPerMeter = 200 });
        screen.Transform.Set(new Vector3(-8.2f, 1.5f, -16.4f), Rotations.FromEuler(0, 0));

        Step("Aim", () => animator.Show("Aim"), 0.3f);
        Step("Run", () => animator.Show("Run"), 0.3f);
        // From 160 to 520 is one full turn, which ends in the pose set above.
        Step(
            "Turn the figure",
            () => World.Tween(figure, 160, 520, 2, angle => figure.Transform.Rotation = Rotations.FromEuler(0, angle)),
            0.3f
        );
    }
}
