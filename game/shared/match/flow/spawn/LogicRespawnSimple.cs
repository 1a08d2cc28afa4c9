namespace Game.Match;

/// <summary>Respawns a dead player on request, once the respawn timer allows it.</summary>
/// <param name="model">The match.</param>
public class LogicRespawnSimple(
    ModelMatchSimple model,
    ManagerPlayersBattle managerPlayers,
    ManagerRespawnCharacters managerRespawn,
    ManagerControllerRoles managerControllerRoles
)
{
    const string Request = nameof(HandleReceiveRequestPlayerRespawn);

    public void HandleReceiveRequestPlayerRespawn(int playerID)
    {
        if (model.State.Value == MatchState.EndBattle)
            return;
        var role = managerControllerRoles.GetRoleByPlayerID(playerID);
        if (role?.Character.Value is not { } character)
        {
            LoggerMatch.LogWarning($"{Request}. not found character by player id: {playerID}");
            return;
        }
        var characterState = character.Model.State.Value;
        if (characterState != StateCharacter.Die)
        {
            LoggerMatch.LogWarning(
                $"{Request}. Character id: {character.ID} is not dead. Character state: {characterState}, Player id: {playerID}"
            );
            return;
        }
        if (!managerPlayers.IdPlayersMap.TryGetValue(playerID, out var player))
        {
            LoggerMatch.LogException($"{nameof(KeyNotFoundException)}. {Request} not found player state for player id: {playerID}");
            return;
        }
        if (!managerRespawn.CanRespawn(character.ID))
            return;
        var state = player.MatchMember.PlayerState;
        if (!state.TryGetWeapons(out _, out var error))
        {
            LoggerMatch.LogError($"{nameof(LogicRespawnSimple)}. Error respawn character. Weapons problem. {error}");
            return;
        }
        managerRespawn.Respawn(character.ID);
        // The skin may have changed since the last life.
        state.TryGetSkin(out var skin, out _);
        character.SetSkin(skin);
        role.ChangeEnabled(true);
    }
}
