using System.Numerics;
using Engine;
using Game.DevTools;

namespace Benchmarks.EngineLayer;

/// <summary>
/// A step and its picture at 1280 × 720 of a battle with 100,000 triangles: the arena with 600 crates and 18 domes, ten soldiers
/// that run, a sun with shadows, and a HUD.
/// </summary>
static class Battlefield
{
    public static World Make(IScreen screen)
    {
        var world = new World(
            new Host
            {
                Screen = screen,
                Clock = new ManualClock(),
                Library = new Library(Library.FindContentFolder()),
            }
        );
        world.Error += (error, _) => throw error;
        world.Create("Sky").Add<Sky>();
        world
            .Create("Sun")
            .Add<Light>(light =>
            {
                light.Kind = LightKind.Sun;
                light.CastsShadows = true;
            })
            .Transform.Rotation = Rotations.FromEuler(48, 40);
        world.Create("Camera").Add<Camera>().Transform.Set(new Vector3(0, 6, -30), Rotations.FromEuler(12, 0));
        world.Resources.Load<Model>("levels/SceneGame_level_1")!.AddTo(world.Create("Level"));

        var materials = Enumerable
            .Range(0, 12)
            .Select(i => new Material(Material.Lit) { Color = new Color(0.4f + i * 0.04f, 0.6f, 0.5f) })
            .ToArray();
        for (var i = 0; i < 618; i++)
        {
            var body = world
                .Create("Body")
                .Add<MeshRenderer>(shown =>
                {
                    shown.Mesh = i < 600 ? Shapes.Box : Shapes.Ball;
                    shown.Material = materials[i % 12];
                });
            body.Transform.Position = new Vector3(i % 30 * 1.4f - 21, 0.3f, i / 30 * 1.6f - 18);
            body.Transform.LocalScale = new Vector3(0.6f);
        }

        var model = world.Resources.Load<Model>("models/soldier")!;
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("run", "Run_F", loops: true);
        for (var i = 0; i < 10; i++)
        {
            var soldier = world.Create("Soldier");
            soldier.Transform.Set(new Vector3(i * 1.4f - 6, 0, -21 + i % 3), Rotations.FromEuler(0, i * 36));
            model.Furnish(soldier, "SoldierView");
            soldier.Add<Animator>(animator =>
            {
                animator.Graph = graph;
                animator.Clips = model.Clips;
            });
        }

        var canvas = world.Create("Canvas").Add<Canvas>().Object;
        for (var i = 0; i < 40; i++)
        {
            var panel = canvas.AddChild("Panel");
            panel.Rectangle.Pin(Alignment.LowerLeft, i % 10 * 126 + 10, i / 10 * 26 + 10, 120, 22);
            panel.Add<Image>(image =>
            {
                image.Color = Color.Hex("#111A24C0");
                image.Corners = new Corners(Corner.Cut(6));
            });
            panel
                .AddChild("Text")
                .Add<Label>(label =>
                {
                    label.Text = "Rifle 30 / 120";
                    label.Size = 12;
                });
        }
        return world;
    }
}
