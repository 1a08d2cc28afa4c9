/*
 * Gives PhysicsSceneTest two balls as the ends of a ray, draws that ray, then presses keys step by
 * step and judges the outcome by the heights of cubes. Height and Find look the cubes up by name
 * among the world's renderers each time a check or step runs, so they need not exist while Build
 * runs. The green ball starts with no behaviour and gets a component in each of the last two
 * steps.
 */
namespace Game.DevTools;

/// <summary>Cubes in two separate physics worlds fall through the floor of a third.</summary>
[SceneGroup(SceneGroup.Simulation)]
sealed class SideScenesScene : DeveloperScene
{
    protected override void Build()
    {
        AddDaylight();
        AddCamera(new Vector3(7, 4.5f, -7), new Vector3(0, 0.8f, 1));
        var from = Shapes.Add(Object, Shapes.Ball, "#E8E2D4", new Vector3(-3, 2.5f, -2), new Vector3(0.3f));
        var to = Shapes.Add(Object, Shapes.Ball, "#C8402F", new Vector3(2, -0.5f, 2.5f), new Vector3(0.3f));
        var ray = Object
            .AddChild("Ray")
            .Add<LineRenderer>(line =>
            {
                line.Count = 2;
                line.StartWidth = 0.02f;
                line.EndWidth = 0.02f;
            });
        // Both ends are read once, so the line stays where it is if a ball moves later.
        ray[0] = from.Transform.Position;
        ray[1] = to.Transform.Position;
        ray.StartColor = ray.EndColor = Color.Hex("#C8402F");
        Object.Add<PhysicsSceneTest>(test =>
        {
            test.FromTransform = from.Transform;
            test.To = to.Transform;
        });
        var follower = Shapes.Add(Object, Shapes.Ball, "#7BE07B", Vector3.Zero, new Vector3(0.5f));

        KeyStep("Q: the blue ones", Key.Q, 0.5f);
        // Cube3 must stand at exactly 3, so the slightest fall fails the check.
        Check("Only they fall", () => Height("Cube1") < 0.9f && Height("Cube3") == 3, 1);
        KeyStep("Q: halt", Key.Q);
        KeyStep("W: the orange ones", Key.W, 0.5f);
        Check("They fall through", () => Height("Cube4") < 2.5f, 1);
        KeyStep("R: one ray", Key.R);
        KeyStep("T: all on its way", Key.T);
        Step("Is the green ball seen?", () => follower.Object.Add<IsVisible>());
        Step("Follow an orange one", () => follower.Object.Add<FollowTarget>(follow => follow.Target = Find("Cube3")));
    }

    /// <summary>
    /// A name that no renderer carries gives 0.
    /// </summary>
    float Height(string cube) => Find(cube)?.Position.Y ?? 0;

    Transform? Find(string cube)
    {
        foreach (var renderer in World.Visuals.Renderers)
            if (renderer.Object.Name == cube)
                return renderer.Transform;
        return null;
    }
}
