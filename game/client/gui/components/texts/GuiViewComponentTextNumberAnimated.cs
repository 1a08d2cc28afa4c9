namespace EngineCore.GuiSystem;

/// <summary>Animates a number: small values in tenths, larger ones in whole steps.</summary>
public class GuiViewComponentTextNumberAnimated : GuiViewComponentCounting
{
    bool _isInteger;

    public Label Label { get; set; } = null!;

    protected override void Prepare(Vector2 way) => _isInteger = !(way is { X: > 0 and < 10, Y: > 0 and < 10 });

    protected override void Show(float value) => Label.Text = string.Format(_isInteger ? "{0:0}" : "{0:0.0}", value);
}
