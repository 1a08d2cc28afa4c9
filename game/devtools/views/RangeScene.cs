namespace Game.DevTools;

/// <summary>A scene on a shooting range: an open floor with a wall at its end, and a <see cref="ViewStage"/>.</summary>
[SceneGroup(SceneGroup.Characters)]
abstract class RangeScene : DeveloperScene
{
    protected ViewStage Stage { get; private set; } = null!;

    protected override void Build()
    {
        AddDaylight().Transform.Rotation = Rotations.FromEuler(50, 235);
        AddBlock("#8C8578", new(0, -0.5f, 0), new(120, 1, 120));
        AddBlock("#A9A399", new(0, 2, 26), new(30, 4, 1));
        // Lines on the floor show whether feet slide.
        for (var at = -24; at <= 24; at += 2)
        {
            Shapes.Add(Object, Shapes.Box, "#777166", new(at, 0, 0), new(0.06f, 0.01f, 48));
            Shapes.Add(Object, Shapes.Box, "#777166", new(0, 0, at), new(48, 0.01f, 0.06f));
        }
        Stage = Object.AddChild("Stage").Add<ViewStage>();
    }

    void AddBlock(string color, Vector3 position, Vector3 size)
    {
        var block = Shapes.Add(Object, Shapes.Box, color, position, size).Object;
        block.Layer = PhysicsLayers.Level;
        block.Add<BoxCollider>();
    }
}
