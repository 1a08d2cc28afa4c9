namespace Game.DevTools;

/// <summary>The sky with more and fewer clouds, at different times of the day.</summary>
[SceneGroup(SceneGroup.Rendering)]
sealed class SkyScene : DeveloperScene
{
    protected override void Build()
    {
        var sun = AddDaylight();
        AddCamera(new Vector3(0, 2, 0), new Vector3(3, 3.2f, 4));
        var sky = Object.Get<Sky>() ?? Object.GetBelow<Sky>()!;
        Step("No clouds", () => sky.Clouds = 0);
        Step("Many clouds", () => sky.Clouds = 0.8f);
        Step("Some clouds", () => sky.Clouds = 0.5f);
        Step("Towards the sun", () => sun.Transform.Rotation = Rotations.FromEuler(25, 215));
    }
}
