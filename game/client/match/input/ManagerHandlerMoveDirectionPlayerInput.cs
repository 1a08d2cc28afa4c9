using Core.EventSystem;
using Engine;

namespace Game.Match;

/// <summary>Notes what the player does for each tick that he reaches.</summary>
public class ManagerHandlerMoveDirectionPlayerInput(ManagerPlayerInput managerPlayerInput) : IInitializable, IDisposable
{
    bool _inputJump;

    public void Initialize() => managerPlayerInput.InputClient.OnJump.AddSubscription(HandleJumpInput);

    public void Dispose() => managerPlayerInput.InputClient.OnJump.RemoveSubscription(HandleJumpInput);

    /// <summary>Does nothing if the player has reached no new tick; a jump waits for the next one.</summary>
    public void Execute(ushort toWorldID)
    {
        if (toWorldID <= managerPlayerInput.InputClient.ToStateID)
            return;
        managerPlayerInput.InputClient.Advance(toWorldID, _inputJump);
        _inputJump = false;
    }

    void HandleJumpInput(object sender, GameEventArgs args) => _inputJump = true;
}
