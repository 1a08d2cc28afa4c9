/*
 * Gathers what a player's character needs (items, skin, team and spawn point) and passes it to the
 * factory, which binds the character to the player's role. Subclasses can change the team through
 * GetTeam or reuse CreateCharacterInner with another definition, skin or inventory.
 */
namespace Game.Match;

/// <summary>Creates a player's character with the equipped loadout at a spawn point of their team.</summary>
public class LogicCreateCharacterForPlayerSimple(
    IManagerSpawnPoints managerSpawnPoints,
    IInventoryInitializeFactory inventoryInitializeFactory,
    FactoryCharactersForPlayers factoryCharacters
)
{
    public bool CreateCharacter(ModelServerPlayerBattle player, out string errorReason, out ID characterID)
    {
        characterID = default;
        var state = player.MatchMember.PlayerState;
        var reason = $"Can't create character for player: {player.MatchMember.ID}";
        // Without any items the player gets no character, and the inventory's own reason is added
        // to the message.
        if (!inventoryInitializeFactory.TryGetDescriptions(state, out var inventory, out var fault))
            return Refuse($"{reason}. {fault}", out errorReason);
        // The outcome is ignored: a failed skin lookup doesn't stop the creation.
        state.TryGetSkin(out var skin, out _);
        errorReason = "";
        // Refuse runs only if the factory returns false; it replaces the empty reason and keeps
        // the result false.
        return CreateCharacterInner(player, GetTeam(player), Constants.Definitions.DEF_CHARACTER, skin, inventory, out characterID)
            || Refuse(reason, out errorReason);
    }

    protected virtual TeamNumber GetTeam(ModelServerPlayerBattle player) => player.MatchMember.Team;

    protected bool CreateCharacterInner(
        ModelServerPlayerBattle player,
        TeamNumber team,
        string definitionID,
        string skin,
        List<IInventoryDescription> inventory,
        out ID characterID
    )
    {
        // The spawn point is requested before the factory checks the role, so it is asked for even
        // when creation then fails.
        var place = managerSpawnPoints.GetSpawnPoint(team);
        return factoryCharacters.CreatePlayerCharacter(
            player.MatchMember.PlayerState.playerId,
            new()
            {
                DefinitionID = definitionID,
                Team = team,
                SpawnPosition = place.Position,
                Rotation = place.Direction,
                SkinDefinitionID = skin,
                Name = player.MatchMember.PlayerState.nickName.Value ?? "",
                Inventory = inventory,
            },
            out characterID
        );
    }

    /// <summary>Logs why there is no character. Returns false.</summary>
    protected bool Refuse(string reason, out string errorReason)
    {
        errorReason = reason;
        LoggerMatch.LogError($"{GetType().Name}. {errorReason}");
        return false;
    }
}
