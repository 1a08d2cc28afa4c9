namespace EngineCore.GuiSystem;

/// <summary>Stretches a rectangle over the section of its parent's width between two values from 0 to 1.</summary>
public class GuiViewComponentBarRange : GuiViewComponentBase<ModelComponentVector2>
{
    public Rectangle Target { get; set; } = null!;

    protected override void CustomInit() => Subscriber.Follow(Model.Vector, Show);

    void Show(Vector2 range)
    {
        Target.AnchorMin = new(Math.Clamp(MathF.Min(range.X, range.Y), 0, 1), 0);
        Target.AnchorMax = new(Math.Clamp(MathF.Max(range.X, range.Y), 0, 1), 1);
    }
}
