/*
 * Builds a yard from boxes and tries run-time navigation in it. ButtonTest bakes the mesh from the
 * yard's colliders, searches one path and joins two bridge halves, while TestAiBehaviour on the
 * start ball keeps searching for the end ball. The steps depend on their order: the searches need
 * the finished bake, and the ramp check needs the seeker that an earlier step enabled.
 */
namespace Game.DevTools;

/// <summary>A yard with walls and a ramp, whose navigation mesh is baked at the press of a button.</summary>
[SceneGroup(SceneGroup.Simulation)]
sealed class NavigationScene : DeveloperScene
{
    protected override void Build()
    {
        AddDaylight();
        AddCamera(new Vector3(0, 15, -15), new Vector3(0, 0, 0));
        // AddWall puts its boxes under this object, which is also the root that the bake collects
        // from. The balls and bridge halves stay outside it.
        var yard = Object.AddChild("Yard");
        AddWall(new Vector3(0, -0.5f, 0), new Vector3(18, 1, 18), "#A59A88");
        // This wall spans x from -7.5 to 2.5 and the next one from -1.5 to 7.5. The straight line
        // between the balls meets them at about x = -1 and x = 2.4, so both block it.
        AddWall(new Vector3(-2.5f, 0.75f, -2), new Vector3(10, 1.5f, 0.6f), "#6F7F8F");
        AddWall(new Vector3(3, 0.75f, 2.5f), new Vector3(9, 1.5f, 0.6f), "#6F7F8F");
        AddWall(new Vector3(-6.5f, 0.9f, 5), new Vector3(3, 1.8f, 5), "#C8B48A");
        // The tilt lifts the ramp's left end to about 1.8, the top of the platform, while its
        // right end meets the ground.
        AddWall(new Vector3(-3.1f, 0.82f, 6), new Vector3(4.6f, 0.2f, 2.5f), "#C8B48A").Transform.Rotation = Rotations.FromEuler(0, 0, -23);

        var start = Shapes.Add(Object, Shapes.Ball, "#2F6FD0", new Vector3(-4, 0.4f, -6), new Vector3(0.8f)).Transform;
        var end = Shapes.Add(Object, Shapes.Ball, "#F2A31C", new Vector3(5, 0.4f, 6), new Vector3(0.8f)).Transform;
        // A loose half of a bridge, and the half that it is joined to.
        var half = Shapes.Add(Object, Shapes.Box, "#3E9B4F", new Vector3(6.5f, 0.3f, -4), new Vector3(3, 0.6f, 1)).Object;
        var rest = Shapes.Add(Object, Shapes.Box, "#7BE07B", new Vector3(2, 0.3f, -6.5f), new Vector3(3, 0.6f, 1)).Object;
        rest.Transform.Rotation = Rotations.FromEuler(0, 25);
        var inner = half.AddChild("End").Transform;
        var connector = rest.AddChild("End").Transform;
        // The two ends lie on opposite sides, -x here and +x on the other half, so that the halves
        // line up instead of overlapping once their ends meet.
        inner.LocalPosition = -Vector3.UnitX / 2;
        connector.LocalPosition = Vector3.UnitX / 2;
        var test = half.Add<ButtonTest>();
        test.CollectSourcesRoot = yard;
        test.StartPoint = start;
        test.EndPoint = end;
        test.InnerConnector = inner;
        test.Connector = connector;
        test.HelpTransform = Object.AddChild("Hinge").Transform;
        var seeker = start.Object.Add<TestAiBehaviour>(seeker =>
        {
            seeker.Target = end;
            // Stays off until its own step, so that it does not search before the mesh exists.
            seeker.IsEnabled = false;
        });

        Step("Make the ground", test.BuildNavigationMesh, 1);
        // BuildNavigationMesh returns at its first unfinished await, so the check has to wait for
        // IsBuilt.
        Check("It is ready", () => test.IsBuilt, 10);
        Step("Find a way", test.TestPath);
        Step("Look once a second", () => seeker.IsEnabled = true, 1.2f);
        // A path has two end points, so more than three corners means at least two bends.
        Check("Around both walls", () => seeker.Path.Corners.Length > 3, 2);
        // The ball again sits 0.4 above its surface, now the platform at 1.8. The seeker notices
        // the move at its next search.
        Step("Up the ramp", () => end.Position = new Vector3(-6.5f, 2.2f, 5), 1.2f);
        Check("It leads up", () => seeker.Path.Corners is [.., { Y: > 1.7f }], 3);
        Step("Join the green halves", test.TestRotation);
        // Position alone would also accept a twisted joint, so the forward directions must agree
        // too, to within about 2.6 degrees.
        Check(
            "They meet",
            () => Vector3.Distance(inner.Position, connector.Position) < 0.001f && Vector3.Dot(inner.Forward, connector.Forward) > 0.999f
        );

        MeshRenderer AddWall(Vector3 place, Vector3 size, string color)
        {
            var wall = Shapes.Add(yard, Shapes.Box, color, place, size);
            wall.Object.Add<BoxCollider>();
            return wall;
        }
    }
}
