using ApplicationSystems;
using Game.Core;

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
        if (!inventoryInitializeFactory.TryGetDescriptions(state, out var inventory, out errorReason))
            return Refuse(player, ref errorReason);
        state.TryGetSkin(out var skin, out _);
        return CreateCharacterInner(
            player,
            GetTeam(player),
            Constants.Definitions.DEF_CHARACTER,
            skin,
            inventory,
            out errorReason,
            out characterID
        );
    }

    protected virtual TeamNumber GetTeam(ModelServerPlayerBattle player) => player.MatchMember.Team;

    protected bool CreateCharacterInner(
        ModelServerPlayerBattle player,
        TeamNumber team,
        string definitionID,
        string skin,
        List<IInventoryDescription> inventory,
        out string errorReason,
        out ID characterID
    )
    {
        errorReason = "";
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
            ) || Refuse(player, ref errorReason);
    }

    bool Refuse(ModelServerPlayerBattle player, ref string errorReason)
    {
        errorReason = $"Can't create character for player: {player.MatchMember.ID}{(errorReason == "" ? "" : $". {errorReason}")}";
        LoggerMatch.LogError($"{GetType().Name}. {errorReason}");
        return false;
    }
}
