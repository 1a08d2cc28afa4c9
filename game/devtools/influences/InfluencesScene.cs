/*
 * Shows the health that a RayCastTest holds and plays its keys, with checks on the numbers that
 * follow. The component reads the keys and changes the values; Frame here copies them into the
 * bars and the text. The checks build on each other, so a changed amount or order shifts the later
 * numbers.
 */
namespace Game.DevTools;

/// <summary>A health bar, with keys that shield, damage, heal and boost the health.</summary>
[SceneGroup(SceneGroup.Simulation)]
sealed class InfluencesScene : DeveloperScene
{
    const float PointWidth = 3;
    const float BarHeight = 34;

    RayCastTest _test = null!;
    Image _max = null!;
    Image _health = null!;
    Label _numbers = null!;

    protected override void Build()
    {
        _test = Object.Add<RayCastTest>();
        var panel = Widgets.AddPanel(Widgets.AddStage(Object), "Health", 34, 200, 520, 190);
        panel.Transform.LocalScale = new System.Numerics.Vector3(1.5f);
        _max = Widgets.AddShape(panel, "MaxHealth", 16, 44, 0, BarHeight, Widgets.Raised);
        _health = Widgets.AddShape(panel, "Health", 16, 44, 0, BarHeight, Widgets.Accent);
        _numbers = Widgets.AddText(panel, "", 16, 86, 480, 30, 24);
        Widgets.AddText(panel, "Q shield 50   D damage 15   H heal 25", 16, 122, 480, 22, 16).Color = Widgets.Quiet;
        Widgets.AddText(panel, "B boost by half   R end a boost   P print", 16, 148, 480, 22, 16).Color = Widgets.Quiet;

        KeyStep("Damage (D)", Key.D);
        // The health starts at 50, and 50 - 15 = 35.
        Check("35 are left", () => _test.Health.Value.Value == 35, 0.5f);
        KeyStep("Shield (Q)", Key.Q, 0.4f);
        KeyStep("Damage (D)", Key.D);
        Check("The shield took it", () => _test.Health.Value.Value == 35);
        KeyStep("Boost (B)", Key.B);
        // Half of the base of 100 is added: 100 + 50 = 150.
        Check("150 at most", () => _test.MaxHealth.Value.Value == 150, 0.5f);
        KeyStep("Heal (H)", Key.H, 1);
        // The health is still 35, and five steps of 5 give 35 + 25 = 60.
        Check("Five times five", () => _test.Health.Value.Value == 60, 3);
        KeyStep("End the boost (R)", Key.R);
        Check("100 at most", () => _test.MaxHealth.Value.Value == 100, 0.5f);
    }

    protected override void Frame()
    {
        var max = _test.MaxHealth.Value.Value;
        var health = _test.Health.Value.Value;
        // At 3 units a point, 100 points are 300 wide and the boosted 150 are 450.
        _max.Object.Rectangle.SizeDelta = new(max * PointWidth, BarHeight);
        _health.Object.Rectangle.SizeDelta = new(health * PointWidth, BarHeight);
        _numbers.Text = $"{health} of {max}";
    }
}
