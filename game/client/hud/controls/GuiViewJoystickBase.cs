/*
 * Turns the touches handed to the model into a stick deflection and draws the knob from it. Each
 * OnUpdateTouch runs HandleTouch, which writes FingerID, ActiveJoystick and JoystickDirection in
 * the model; the view follows the last two to show, move and hide the knob. Subclasses supply the
 * grab zone, the radius of full deflection and what happens to the pad on grab and release.
 */
namespace EngineCore.GuiSystem;

/// <summary>Follows the finger that holds the joystick. Positions and radii are screen pixels.</summary>
public abstract class GuiViewJoystickBase : GuiViewShooterBase<GuiModelJoystickBase>
{
    public Rectangle Tumbler { get; set; } = null!;

    /// <summary>A marker at the limit of the knob's travel.</summary>
    public Rectangle TumblerBorder { get; set; } = null!;

    public Vector2 JoystickCenter => Transform.Position.AsVector2();

    /// <summary>The distance from the centre at which the deflection is full.</summary>
    public abstract float MaxInputForceRadius { get; }

    public abstract bool CheckTouchInInputZone(Vector2 position);

    public void ChangeVisibleTumbler(bool isVisible) => Tumbler.Object.Active = isVisible;

    protected virtual void JoystickStart() { }

    protected virtual void JoystickEnd() { }

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(ViewModel.ActiveJoystick, ChangeHeld);
        SubscribeAggregator.Follow(ViewModel.JoystickDirection, PlaceTumbler);
        SubscribeAggregator.ListenEvent(ViewModel.OnUpdateTouch, (_, _) => HandleTouch(ViewModel.CurrentTouch));
        ViewModel.CheckPositionInInteractiveZone = CheckTouchInInputZone;
    }

    void ChangeHeld(bool isHeld)
    {
        ChangeVisibleTumbler(isHeld);
        if (isHeld)
            JoystickStart();
        else
            JoystickEnd();
    }

    void HandleTouch(Touch touch)
    {
        var isHolding = touch.FingerId == ViewModel.FingerID;
        switch (touch.Phase)
        {
            case TouchPhase.Ended or TouchPhase.Canceled when isHolding:
                ViewModel.Release();
                break;
            case TouchPhase.Moved when isHolding:
                Deflect(touch.Position);
                break;
            // A new touch takes the stick only while no finger holds it, so a second thumb in the
            // zone can't steal it. A touch that lands on a button belongs to that button.
            case TouchPhase.Began when !ViewModel.ActiveJoystick.Value && CheckTouchInInputZone(touch.Position) && !IsOnControl(touch):
                ViewModel.FingerID = touch.FingerId;
                // Must precede Deflect: following this property runs JoystickStart, which may move
                // the pad to the finger, and Deflect measures from the pad's centre.
                ViewModel.ActiveJoystick.Value = true;
                Deflect(touch.Position);
                break;
        }
    }

    bool IsOnControl(Touch touch) => World.Pointers.Find(touch.Position)?.Object.GetAbove<Control>() is not null;

    void Deflect(Vector2 position)
    {
        var direction = (position - JoystickCenter) / MaxInputForceRadius;
        // Only lengths above 1 are scaled down. With a radius of 100, a touch 50 to the right
        // gives (0.5, 0), and one 200 to the right gives (2, 0) / 2 = (1, 0).
        ViewModel.JoystickDirection.Value = direction / MathF.Max(1, direction.Length());
    }

    void PlaceTumbler(Vector2 direction)
    {
        var pad = Tumbler.Parent!;
        // Inside the radius the knob trails the finger: with a radius of 100, a touch 50 away
        // gives 0.5 * 50 = 25. From the radius on it is level with the finger, until maxRadius
        // stops it. A zero direction centres it wherever the last touch was.
        var offset = direction * Vector2.Distance(JoystickCenter, ViewModel.CurrentTouch.Position);
        var maxRadius = Vector3.Distance(pad.Position, TumblerBorder.Position);
        Tumbler.Position = Vectors.MoveTowards(pad.Position, pad.Position + new Vector3(offset, 0), maxRadius);
    }
}
