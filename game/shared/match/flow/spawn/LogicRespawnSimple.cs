/*
 * Answers a player's request to respawn, and changes nothing in the match until every check has
 * passed. The handler finds the character through the player's role, requires it to be dead, looks
 * up the player, asks ManagerRespawnCharacters about the timer and tries to read the weapons. Only
 * then does it respawn the character, set its skin and enable the role. Requests without a
 * character, or for a living one, end in LogNeedless, which limits how often they are recorded.
 */
namespace Game.Match;

/// <summary>Respawns a dead player on request, once the respawn timer allows it.</summary>
/// <param name="model">The match.</param>
public class LogicRespawnSimple(
    ModelMatchSimple model,
    ManagerPlayersBattle managerPlayers,
    ManagerRespawnCharacters managerRespawn,
    ManagerControllerRoles managerControllerRoles,
    Clock clock
)
{
    const string Request = nameof(HandleReceiveRequestPlayerRespawn);

    /// <summary>The shortest time between two records of needless requests, which a client can send at any rate.</summary>
    const double SecondsBetweenRecords = 5;

    /// <summary>
    /// One limit serves both reasons and all players: after a record at 100 s nothing more is
    /// recorded before 105 s, whoever asks.
    /// </summary>
    double _timeNextRecord;

    public void HandleReceiveRequestPlayerRespawn(int playerID)
    {
        if (model.State.Value == MatchState.EndBattle)
            return;
        var role = managerControllerRoles.GetRoleByPlayerID(playerID);
        if (role?.Character.Value is not { } character)
        {
            LogNeedless($"not found character by player id: {playerID}");
            return;
        }
        var characterState = character.Model.State.Value;
        if (characterState != StateCharacter.Die)
        {
            LogNeedless($"Character id: {character.ID} is not dead. Character state: {characterState}, Player id: {playerID}");
            return;
        }
        if (!managerPlayers.IdPlayersMap.TryGetValue(playerID, out var player))
        {
            LoggerMatch.LogException($"{nameof(KeyNotFoundException)}. {Request} not found player state for player id: {playerID}");
            return;
        }
        // Asking while the timer runs is an ordinary case, so it leaves no record.
        if (!managerRespawn.CanRespawn(character.ID))
            return;
        var state = player.MatchMember.PlayerState;
        // The weapons are discarded here. The call comes before Respawn so that unreadable weapons
        // leave the character dead instead of half set up.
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

    void LogNeedless(string reason)
    {
        if (clock.Now < _timeNextRecord)
            return;
        _timeNextRecord = clock.Now + SecondsBetweenRecords;
        LoggerMatch.LogWarning($"{Request}. {reason}");
    }
}
