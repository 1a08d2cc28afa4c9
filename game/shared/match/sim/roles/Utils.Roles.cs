using Game.Match;

namespace Game.Utilities;

public static partial class Utils
{
    /// <summary>The character that a player controls, or null if he has none.</summary>
    public static ControllerCharacter? GetCharacterForPlayer(ManagerControllerRoles managerControllerRoles, int playerID) =>
        managerControllerRoles.GetRoleByPlayerID(playerID)?.Character.Value;
}
