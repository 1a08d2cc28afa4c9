using Client;

namespace EngineCore.GuiSystem;

/// <summary>A pad that jumps to where the thumb lands within a strip at the side of the screen.</summary>
public class GuiViewCenteredTouchStartJoystick : GuiViewJoystickBase
{
    /// <summary>A marker at the distance from the centre at which the deflection is full.</summary>
    public Rectangle MaxInputForceBorder { get; set; } = null!;

    public GuiViewLayoutElement LayoutElement { get; set; } = null!;

    /// <summary>The width of the strip as a fraction of the screen's.</summary>
    public float XNormalizeInputZone { get; set; } = 0.36f;

    public override float MaxInputForceRadius => Vector3.Distance(Transform.Position, MaxInputForceBorder.Position);

    public override bool CheckTouchInInputZone(Vector2 position)
    {
        var width = World.Host.Screen.Size.X;
        var zone = XNormalizeInputZone * width;
        return LayoutElement.CurrentOrientation == ElementsOrientation.Right ? position.X < zone : position.X > width - zone;
    }

    protected override void JoystickStart() => Transform.Position = new Vector3(ViewModel.CurrentTouch.Position, 0);

    protected override void JoystickEnd() => Transform.LocalPosition = Vector3.Zero;
}
