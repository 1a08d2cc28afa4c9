/*
 * Creates a character from prepared data and hands it to the player's existing role, which has to
 * be there before the call.
 */
namespace Game.Match;

/// <summary>Creates characters and assigns them to their players' roles.</summary>
public class FactoryCharactersForPlayers(
    ManagerControllerRoles managerControllerRoles,
    ManagerControllerCharacters managerControllerCharacters
)
{
    /// <summary>False if the player has no role.</summary>
    public bool CreatePlayerCharacter(int playerID, CharacterInitializeData characterInitializeData, out ID characterID)
    {
        characterID = default;
        // Checked before anything is created, so a missing role leaves no character without an
        // owner behind.
        if (managerControllerRoles.GetRoleByPlayerID(playerID) is not { } role)
        {
            LoggerMatch.LogError(
                $"{nameof(FactoryCharactersForPlayers)}.{nameof(CreatePlayerCharacter)} Not found role by playerID: {playerID}"
            );
            return false;
        }
        var character = managerControllerCharacters.CreateCharacter(characterInitializeData);
        // The role receives its character first, so it isn't enabled here while still empty.
        role.SetCharacter(character);
        role.ChangeEnabled(true);
        characterID = character.ID;
        return true;
    }
}
