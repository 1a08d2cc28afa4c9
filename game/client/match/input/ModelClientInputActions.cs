namespace Game.Match;

/// <summary>What the player wants to do, whichever device says so.</summary>
public class ModelClientInputActions
{
    public GameEvent<GameEventSimpleArg<ID>> OnClickInventoryItem { get; } = new();

    /// <summary>Right and forward of the view, at most 1 long.</summary>
    public NotifierProperty<Vector2> CurrentInputMoveDirection { get; } = new();

    /// <summary>Degrees to turn right and up in this frame. Each assignment is announced, since two equal turns are two turns.</summary>
    public NotifierProperty<Vector2> CurrentInputRotate { get; } = new(TypeDispatchEventMode.Always);

    public NotifierProperty<bool> IsAim { get; } = new();
    public NotifierProperty<bool> IsFire { get; } = new();
    public NotifierProperty<bool> IsReload { get; } = new();
    public NotifierProperty<bool> IsJump { get; } = new();
    public GameEvent<GameEventArgs> OnClickAim { get; } = new();

    /// <summary>The input sources are read only while this is set.</summary>
    public NotifierProperty<bool> EnabledInput { get; } = new(true);
}
