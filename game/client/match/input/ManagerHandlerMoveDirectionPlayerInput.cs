namespace Game.Match;

/// <summary>Records the player's movement input for each new tick.</summary>
public class ManagerHandlerMoveDirectionPlayerInput(ManagerPlayerInput managerPlayerInput) : IInitializable, IDisposable
{
    bool _inputJump;

    public void Initialize() => managerPlayerInput.InputClient.OnJump.AddSubscription(HandleJumpInput);

    public void Dispose() => managerPlayerInput.InputClient.OnJump.RemoveSubscription(HandleJumpInput);

    /// <summary>Does nothing if the tick has not advanced; a pending jump waits for the next tick.</summary>
    public void Execute(ushort toWorldID)
    {
        if (toWorldID <= managerPlayerInput.InputClient.ToStateID)
            return;
        managerPlayerInput.InputClient.Advance(toWorldID, _inputJump);
        _inputJump = false;
    }

    void HandleJumpInput(object sender, GameEventArgs args) => _inputJump = true;
}
