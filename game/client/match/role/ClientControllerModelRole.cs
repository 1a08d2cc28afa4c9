namespace Game.Match;

/// <summary>Whether the player controls his character, and in which view.</summary>
public class ClientControllerModelRole
{
    public bool IsActive { get; private set; }

    /// <summary>First person rather than third. It is read when control begins.</summary>
    public bool FpsControl { get; private set; }

    public GameEvent<GameEventArgs> OnChangeActive { get; } = new();

    public void ChangeActive(bool isActive, bool fpsControl)
    {
        if (IsActive == isActive && FpsControl == fpsControl)
            return;
        IsActive = isActive;
        FpsControl = fpsControl;
        OnChangeActive.Dispatch(this, GameEventArgs.Empty);
    }

    public void Deactivate() => ChangeActive(false, FpsControl);
}
