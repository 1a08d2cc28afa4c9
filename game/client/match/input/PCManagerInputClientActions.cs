namespace Game.Match;

/// <summary>
/// Reads keyboard and mouse, and holds the cursor while it does. It writes an action only while its key is held and once on
/// release, so the touch controls work beside it.
/// </summary>
public class PCManagerInputClientActions(GUIManager guiManager) : ManagerInputClientActionsBase
{
    const string HORIZONTAL = "Horizontal";
    const string VERTICAL = "Vertical";
    const int SlotKeys = 6;

    GUIControllerPlayerInputScreen? _screen;
    Actions _previous;

    protected override string ConfigPath => ControlConfig.MousePath;

    public override void SetScreen(GUIControllerPlayerInputScreen screen) => _screen = screen;

    public override void DropInputScreen()
    {
        _screen = null;
        DisabledInputTick();
    }

    /// <summary>Does what a tap on the n-th slot of the weapon strip does.</summary>
    public void SelectInventoryItem(int number) => _screen?.InventoryComponent.PressSlot(number);

    protected override void Tick()
    {
        if (_screen is null || guiManager.IsBlocked)
        {
            DisabledInputTick();
            return;
        }

        var input = World.Input;
        // The axes are fractions of the window's size. Convert them to mouse counts, so that the view turns equally far in any window.
        // Before the cursor is captured they contain its normal movement, which must not turn the view.
        var counts = input.CursorCaptured
            ? new Vector2(input.GetAxis(HORIZONTAL), input.GetAxis(VERTICAL)) * World.Host.Screen.Size
            : default;
        input.CursorCaptured = true;

        for (var slot = 1; slot <= SlotKeys; slot++)
            if (input.IsPressed(Key.Digit0 + slot))
                SelectInventoryItem(slot);
        Write(
            new(
                Rotate: ToDegrees(counts),
                Move: Vectors.Normalize(new Vector2(Axis(Key.A, Key.D), Axis(Key.S, Key.W))),
                Fire: input.IsHeld(Key.MouseLeft),
                Aim: input.IsHeld(Key.MouseRight),
                Jump: input.IsPressed(Key.Space),
                Reload: input.IsHeld(Key.R)
            )
        );
        if (input.IsPressed(Key.MouseRight))
            Model.OnClickAim.Dispatch(this, GameEventArgs.Empty);
    }

    protected override void DisabledInputTick()
    {
        World.Input.CursorCaptured = false;
        Write(default);
    }

    static void Write<T>(NotifierProperty<T> action, T value, T previous)
        where T : struct, IEquatable<T>
    {
        if (!value.Equals(default) || !previous.Equals(default))
            action.Value = value;
    }

    void Write(Actions now)
    {
        var previous = _previous;
        _previous = now;
        Write(Model.CurrentInputRotate, now.Rotate, previous.Rotate);
        Write(Model.CurrentInputMoveDirection, now.Move, previous.Move);
        Write(Model.IsFire, now.Fire, previous.Fire);
        Write(Model.IsAim, now.Aim, previous.Aim);
        Write(Model.IsJump, now.Jump, previous.Jump);
        Write(Model.IsReload, now.Reload, previous.Reload);
    }

    float Axis(Key negative, Key positive) => (World.Input.IsHeld(positive) ? 1 : 0) - (World.Input.IsHeld(negative) ? 1 : 0);

    readonly record struct Actions(Vector2 Rotate, Vector2 Move, bool Fire, bool Aim, bool Jump, bool Reload);
}
