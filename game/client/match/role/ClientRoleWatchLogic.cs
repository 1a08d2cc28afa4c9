using System.Collections;
using System.Numerics;
using Client.Views;
using Engine;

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

    /// <summary>Whoever has pressed a key so shortly before the watching begins, say on the death screen, is there and may hold it still.</summary>
    const float SecondsUntilAbsent = 5;

    /// <summary>Ends when the server has given the character back.</summary>
    public IEnumerator Watch(ClientRoleContext role)
    {
        var character = role.Character;
        role.ControllerRole.ChangeActive(false, false);
        // Otherwise its gun would be silent, since the player hears the one in his hands.
        character.SetIsMyCharacter(false);
        character.ChangeMode(ViewCharacterModeType.Visible);
        cameraController.WatchFor3DView(character.ViewCharacter.PivotHead);
        cameraController.SetLookDirection(character.Model.LookDirection.Value);
        var isPresent = world.Input.SecondsSinceUse < SecondsUntilAbsent;
        while (role.ModelRole.State.Value == RoleStates.Disable)
        {
            // A menu is no reason to stop the bot.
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

    /// <summary>Any input counts, and the request to start changes nothing else for a player who has a character.</summary>
    void AskForControl()
    {
        playerInput.SendDirection(cameraController.Camera.Transform.Forward);
        playerInput.SendStartBattle();
    }
}
