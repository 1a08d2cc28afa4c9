/*
 * Builds ground, four pairs of ball and box, a glowing ball and a glass pane, then registers steps
 * that change them. The steps are closures over the sun, the lamp's material and the parent of the
 * pairs, so they act on the very objects built here. Only the pairs hang under that parent, which
 * is how the outline and turn steps leave lamp, glass and ground alone.
 */
namespace Game.DevTools;

/// <summary>Simple bodies in the sun: light from all sides, shadows, shine, glow and glass.</summary>
[SceneGroup(SceneGroup.Rendering)]
sealed class MeshesScene : DeveloperScene
{
    protected override void Build()
    {
        var sun = AddDaylight();
        AddCamera(new Vector3(0, 2.8f, -7.2f), new Vector3(0, 0.7f, 0));
        // The ground is 1 high and centred at -0.5, so its top lies at height 0. The bodies'
        // heights are half their sizes, such as 0.8 for the balls of 1.6, to rest on it.
        Shapes.Add(Object, Shapes.Box, "#A59A88", new Vector3(0, -0.5f, 0), new Vector3(24, 1, 24));

        var turning = Object.AddChild("Bodies");
        var place = -4f;
        foreach (var (color, roughness) in new[] { ("#E8E2D4", 0.9f), ("#C8402F", 0.5f), ("#2F6FD0", 0.3f), ("#F2B31C", 0.1f) })
        {
            // Shapes.Add gives each body its own material, so this roughness does not spread to
            // the others.
            Shapes.Add(turning, Shapes.Ball, color, new Vector3(place, 0.8f, 0), new Vector3(1.6f)).Material!.Set("_Roughness", roughness);
            Shapes.Add(turning, Shapes.Box, color, new Vector3(place, 0.5f, 2.6f), Vector3.One).Material!.Set("_Roughness", roughness);
            place += 2;
        }
        var lamp = Shapes.Add(Object, Shapes.Ball, "#101010", new Vector3(4.2f, 0.5f, 0), Vector3.One).Material!;
        lamp.Set("_Emission", Color.Hex("#FFD060"));
        var glass = Object
            .AddChild("Glass")
            .Add<MeshRenderer>(pane =>
            {
                pane.Mesh = Shapes.Box;
                pane.Material = new Material(Material.Lit) { Blend = Blend.Clear };
            });
        glass.Material!.Color = Color.Hex("#7FD0E080");
        glass.Transform.LocalPosition = new Vector3(1, 0.9f, -2);
        glass.Transform.LocalScale = new Vector3(3, 1.8f, 0.06f);

        Step("Evening", () => sun.Transform.Rotation = Rotations.FromEuler(14, 65));
        Step("Noon", () => sun.Transform.Rotation = Rotations.FromEuler(75, 40));
        Step("No shadows", () => sun.CastsShadows = false);
        Step("Shadows", () => sun.CastsShadows = true);
        Step("Lamp on", () => lamp.Set("_Emission", Color.Hex("#FFD060")));
        Step(
            "Outlines",
            () =>
            {
                foreach (var body in turning.Transform.Children)
                    body.Object.Get<MeshRenderer>()!.Material!.Set("_Outline", 3);
            }
        );
        // The angle is set outright and not added to the last one, so the turn ends at 360, where
        // it began, and can be taken again.
        Step("Turn", () => World.Tween(this, 0, 360, 4, angle => turning.Transform.Rotation = Rotations.FromEuler(0, angle)), 1);
    }
}
