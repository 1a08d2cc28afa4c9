namespace EngineCore.GuiSystem;

public class GuiModelJoystickBase : GuiModelShooterBase
{
    public const int NoFinger = -1;

    /// <summary>The stick's deflection, with a length of at most 1.</summary>
    public NotifierProperty<Vector2> JoystickDirection { get; } = new();

    /// <summary>Raised for every touch that is handed in, which then is <see cref="CurrentTouch"/>.</summary>
    public GameEvent<GameEventArgs> OnUpdateTouch { get; } = new();

    public Touch CurrentTouch { get; set; }
    public int FingerID { get; set; } = NoFinger;
    public NotifierProperty<bool> ActiveJoystick { get; } = new();

    /// <summary>Installed by the view, which knows where the joystick is on the screen.</summary>
    public Predicate<Vector2>? CheckPositionInInteractiveZone { get; set; }

    public void Release()
    {
        FingerID = NoFinger;
        JoystickDirection.Value = Vector2.Zero;
        ActiveJoystick.Value = false;
    }
}
