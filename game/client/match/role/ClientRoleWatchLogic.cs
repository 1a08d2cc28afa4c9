using Client.Views;

namespace Game.Match;

/// <summary>
/// A bot plays the character of a player who was idle. He sees it from behind, moved like everybody else's, until he touches a control.
/// </summary>
sealed class ClientRoleWatchLogic(
    CameraController cameraController,
    ManagerPlayerInput playerInput,
    ModelClientInputActions actions,
    World world
)
{
    /// <summary>The bot turns faster than is pleasant to watch, so the view follows at this rate.</summary>
    const float FollowSpeed = 3;

    /// <summary>
    /// A player whose last input is more recent than this when the bot takes over counts as present. He may still be holding a key that he
    /// pressed on the death screen.
    /// </summary>
    const float SecondsUntilAbsent = 5;

    /// <summary>Ends when the server has given the character back.</summary>
    public IEnumerator Watch(ClientRoleContext role)
    {
        var character = role.Character;
        role.ControllerRole.ChangeActive(false, false);
        // Otherwise the character's gun would be silent, because the player's own shots are played by the first-person weapon.
        character.SetIsMyCharacter(false);
        character.ChangeMode(ViewCharacterModeType.Visible);
        cameraController.WatchFor3DView(character.ViewCharacter.PivotHead);
        cameraController.SetLookDirection(character.Model.LookDirection.Value);
        var isPresent = world.Input.SecondsSinceUse < SecondsUntilAbsent;
        while (role.ModelRole.State.Value == RoleStates.Disable)
        {
            // Input to a menu does not take the character back from the bot.
            if (isPresent && actions.EnabledInput.Value)
                AskForControl();
            var view = Rotations.Lerp(
                cameraController.Camera.Transform.Rotation,
                Rotations.Look(character.Model.LookDirection.Value),
                FollowSpeed * world.FrameTime
            );
            cameraController.SetLookDirection(Vector3.Transform(Vector3.UnitZ, view));
            yield return null;
            isPresent = world.Input.SecondsSinceUse == 0;
        }
    }

    /// <summary>
    /// Takes the character back from the bot. The server accepts any input for that; for a player who has a character, the start request
    /// has no other effect.
    /// </summary>
    void AskForControl()
    {
        playerInput.SendDirection(cameraController.Camera.Transform.Forward);
        playerInput.SendStartBattle();
    }
}
