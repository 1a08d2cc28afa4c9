namespace EngineCore.GuiSystem;

/// <summary>A pad at a fixed place that is grabbed inside a circle.</summary>
public class GuiViewStaticJoystick : GuiViewJoystickBase
{
    public float MaxInputForceNormalize { get; set; } = 0.7f;

    /// <summary>A marker on the edge of the circle.</summary>
    public Rectangle InteractiveAreaBorder { get; set; } = null!;

    public float JoystickInputRadius => Vector2.Distance(JoystickCenter, InteractiveAreaBorder.Position.AsVector2());

    public override float MaxInputForceRadius => MaxInputForceNormalize * JoystickInputRadius;

    public override bool CheckTouchInInputZone(Vector2 position) => Vector2.Distance(JoystickCenter, position) < JoystickInputRadius;
}
