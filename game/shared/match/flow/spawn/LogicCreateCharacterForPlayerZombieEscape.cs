/*
 * Creates characters for zombie escape: GetTeam puts those made by the inherited path on the first
 * team, while CreateZombie builds a second-team character with a fixed definition, a fixed skin
 * and one level 1 weapon.
 */
namespace Game.Match;

/// <summary>Everybody begins as a human on the first team, and goes on as a zombie on the second.</summary>
public class LogicCreateCharacterForPlayerZombieEscape(
    IManagerSpawnPoints managerSpawnPoints,
    IInventoryInitializeFactory inventoryInitializeFactory,
    FactoryCharactersForPlayers factoryCharacters
) : LogicCreateCharacterForPlayerSimple(managerSpawnPoints, inventoryInitializeFactory, factoryCharacters)
{
    const string ZombieSkin = "defSkin14";
    const string ZombieWeapon = "Def_Weapon_ZombieUndead";

    public bool CreateZombie(ModelServerPlayerBattle player, out string errorReason, out ID characterID)
    {
        var claws = new InventoryDescription(ZombieWeapon);
        claws.Add(Constants.Components.LEVEL, 1);
        const string Zombie = Constants.Definitions.DEF_ZOMBIE_UNDEAD;
        // Refuse runs only if the creation fails, so this empty reason is what the caller gets on
        // success.
        errorReason = "";
        return CreateCharacterInner(player, TeamNumber.Second, Zombie, ZombieSkin, [claws], out characterID)
            || Refuse($"Can't create character def: {Zombie}. for player: {player.MatchMember.ID}", out errorReason);
    }

    protected override TeamNumber GetTeam(ModelServerPlayerBattle player) => TeamNumber.First;
}
