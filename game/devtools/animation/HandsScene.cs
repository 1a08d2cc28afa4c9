/*
 * Builds a camera with animated hands and a rifle under it, then plays the actions of
 * HandAnimationsTest as steps. MakeGraph supplies the animator's states, whose conditions are the
 * same flags that HandAnimationsTest sets, so the names must agree in both. The rifle's magazine
 * and slide each get a LoosePart that copies a pivot's position.
 */
using Client.Views;

namespace Game.DevTools;

/// <summary>The player's hands with a rifle, worked by keys and mouse.</summary>
[SceneGroup(SceneGroup.Characters)]
sealed class HandsScene : DeveloperScene
{
    protected override void Build()
    {
        AddDaylight();
        AddArena();
        var eye = Object.AddChild("Eye");
        eye.Transform.Set(new Vector3(-9, 1.62f, -15.5f), Rotations.FromEuler(2, 30));
        eye.Add<Camera>(camera =>
        {
            camera.Near = 0.02f;
            camera.FieldOfView = 55;
        });

        var animator = Figures.Add(eye, "models/hands", "HandsView", MakeGraph());
        var rifle = Figures.Arm(animator, "WeaponPivot", "models/rifle", "ViewHands").Transform;
        // Each pair names a part of the rifle and the pivot in the hands that leads it.
        foreach (var (part, pivot) in new[] { ("Magazine", "MagazinePivot"), ("Slide", "SliderPivot") })
            rifle.GetPart(part).Object.Add<LoosePart>(loose => loose.Pivot = animator.Transform.GetPart(pivot));
        var hands = eye.Add<HandAnimationsTest>(test => test.HandAnimator = animator);

        Step("Reload (R)", hands.Reload, 0.4f);
        Check("The hands reload", () => animator.GetState("Base") == "Reload", 2);
        Step("Jump (Space)", hands.Jump, 0.5f);
        Step("Take it out (G)", hands.Activate, 0.7f);
        // The key stays held until the step "Stand" releases it; HandAnimationsTest then writes
        // exactly 1 to "Run", which the check below relies on.
        Step("Run (W)", () => World.Input.Feed.Set(Key.W, true), 1);
        Check("They run", () => animator.GetFloat("Run") == 1);
        Step("Stand", () => World.Input.Feed.Set(Key.W, false));
    }

    /// <summary>Follows the position of the hands, but not their rotation.</summary>
    sealed class LoosePart : Component
    {
        public Transform Pivot { get; set; } = null!;

        /// <summary>
        /// Copied in Late rather than Frame, to take the pivot's place after the frame's other
        /// work.
        /// </summary>
        protected override void Late() => Transform.Position = Pivot.Position;
    }

    static AnimatorGraph MakeGraph()
    {
        var graph = new AnimatorGraph();
        var layer = graph.AddLayer("Base");
        // The blend has standing at 0 and running at 1, the two values that the W key gives "Run".
        var idle = layer.AddState("Idle", new ClipBlend("Run").Add(0, "Rifle_Idle").Add(1, "Rifle_Run"));
        foreach (
            var (name, parameter, loops) in new[]
            {
                ("Activate", "IsActivate", false),
                ("Reload", "IsReload", false),
                ("Jump", "Jumped", false),
                ("Shoot", "IsShooting", true),
                ("Aim", "isAiming", true),
            }
        )
        {
            var state = layer.AddState(name, "Rifle_" + name, loops);
            // Each action is linked only with Idle, so going from one to another, say from Reload
            // to Jump, leads through Idle. The way back opens when the flag falls, not when the
            // clip ends.
            idle.To(state).When(parameter);
            state.To(idle, 0.2f).Unless(parameter);
        }
        return graph;
    }
}
