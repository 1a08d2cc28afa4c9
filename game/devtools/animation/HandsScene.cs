using System.Numerics;
using Engine;

namespace Game.DevTools;

/// <summary>The player's hands with a rifle, worked by keys and mouse.</summary>
sealed class HandsScene : DeveloperScene
{
    protected override void Build()
    {
        AddDaylight();
        Shapes.Add(Object, Shapes.Box, "#A59A88", new Vector3(0, -2.1f, 10), new Vector3(40, 1, 40));
        for (var i = 0; i < 5; i++)
            Shapes.Add(Object, Shapes.Box, i % 2 == 0 ? "#6F8FAF" : "#C8B48A", new Vector3(i * 4 - 8, -0.6f, 12 + i % 2 * 3), new Vector3(2, 2, 2));
        var eye = Object.AddChild("Eye");
        eye.Add<Camera>(camera => (camera.Near, camera.FieldOfView) = (0.02f, 55));

        var animator = Figures.Add(eye, "models/hands", "HandsView", MakeGraph());
        var rifle = Figures.Arm(animator, "WeaponPivot", "models/rifle", "ViewHands").Transform;
        Figures.Find(rifle, "Magazine").Object.Add<WeaponPart>(part => part.Pivot = Figures.Find(animator.Transform, "MagazinePivot"));
        Figures.Find(rifle, "Slide").Object.Add<WeaponPart>(part => part.Pivot = Figures.Find(animator.Transform, "SliderPivot"));
        var hands = eye.Add<HandAnimationsTest>(test => test.HandAnimator = animator);

        Step("Reload (R)", hands.Reload, 0.4f);
        Check("The hands reload", () => animator.GetState("Base") == "Reload", 2);
        Step("Jump (Space)", hands.Jump, 0.5f);
        Step("Take it out (G)", hands.Activate, 0.7f);
        Step("Run (W)", () => World.Input.Feed.Set(Key.W, true), 1);
        Check("They run", () => animator.GetFloat("Run") == 1);
        Step("Stand", () => World.Input.Feed.Set(Key.W, false));
    }

    static AnimatorGraph MakeGraph()
    {
        var graph = new AnimatorGraph();
        var layer = graph.AddLayer("Base");
        var idle = layer.AddState("Idle", new ClipBlend("Run").Add(0, "Rifle_Idle").Add(1, "Rifle_Run"));
        foreach (var (name, parameter, loops) in new[]
        {
            ("Activate", "IsActivate", false), ("Reload", "IsReload", false), ("Jump", "Jumped", false), ("Shoot", "IsShooting", true), ("Aim", "isAiming", true),
        })
        {
            var state = layer.AddState(name, "Rifle_" + name, loops);
            idle.To(state).When(parameter);
            state.To(idle, 0.2f).Unless(parameter);
        }
        return graph;
    }
}
