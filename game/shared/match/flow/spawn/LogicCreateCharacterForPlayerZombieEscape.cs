using ApplicationSystems;
using Game.Core;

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
        return CreateCharacterInner(
            player,
            TeamNumber.Second,
            Constants.Definitions.DEF_ZOMBIE_UNDEAD,
            ZombieSkin,
            [claws],
            out errorReason,
            out characterID
        );
    }

    protected override TeamNumber GetTeam(ModelServerPlayerBattle player) => TeamNumber.First;
}
