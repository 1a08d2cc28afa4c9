namespace EngineCore.GuiSystem;

/// <summary>The movement joystick. It reads no touches itself: the input screen hands them in.</summary>
public class GuiControllerJoystick : GuiControllerShooterBase<GuiModelJoystickBase>
{
    public NotifierProperty<Vector2> InputDirection { get; } = new();

    public void TouchProcess(Touch touch)
    {
        ViewModel.CurrentTouch = touch;
        ViewModel.OnUpdateTouch.Dispatch(this, GameEventArgs.Empty);
    }

    public bool IsInteractiveArea(Vector2 position) => ViewModel.CheckPositionInInteractiveZone?.Invoke(position) == true;

    protected override void CustomInit() =>
        SubscribeAggregator.Follow(ViewModel.JoystickDirection, direction => InputDirection.Value = direction);

    // A joystick that is replaced while it is held would never be told of the finger's release.
    protected override void CustomUninit() => ViewModel.Release();
}
