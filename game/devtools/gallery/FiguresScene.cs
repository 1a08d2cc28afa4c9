using System.Numerics;
using Engine;

namespace Game.DevTools;

/// <summary>Soldiers on the arena's ground: they stand, walk, run and wear their team's colour.</summary>
sealed class FiguresScene : DeveloperScene
{
    protected override void Build()
    {
        AddDaylight();
        AddCamera(new Vector3(-8.6f, 1.6f, -18.6f), new Vector3(-6.2f, 1.15f, -13.5f));
        World.Resources.Load<Model>("levels/SceneGame_level_1")!.AddTo(Object.AddChild("Level"));

        var model = World.Resources.Load<Model>("models/soldier")!;
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("move", new ClipBlend("x", "y").Add(0, 0, "Idle").Add(0, 0.5f, "Walk_F").Add(0, 1, "Run_F").Add(1, 0, "Run_R"));
        var animators = new List<Animator>();
        for (var i = 0; i < 3; i++)
        {
            var soldier = Object.AddChild("Soldier");
            model.Furnish(soldier, "SoldierView");
            soldier.Transform.Position = new Vector3(i * 1.5f - 8, 0, -13.5f + i % 2);
            soldier.Transform.Rotation = Rotations.FromEuler(0, 200 - i * 25);
            animators.Add(soldier.Add<Animator>(animator => (animator.Graph, animator.Clips) = (graph, model.Clips)));
        }
        Step("Stand", () => Move(0, 0), 0.5f);
        Step("Walk", () => Move(0, 0.5f), 0.5f);
        Step("Run", () => Move(0, 1), 0.5f);
        Step("Run sideways", () => Move(1, 0), 0.5f);

        void Move(float x, float y)
        {
            foreach (var animator in animators)
            {
                animator.SetFloat("x", x);
                animator.SetFloat("y", y);
            }
        }
    }
}
