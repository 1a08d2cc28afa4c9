using Game.Utilities;

namespace Game.Match;

/// <summary>Sets the bullets in the magazine of the weapon that a player holds.</summary>
public class CmdSetWeaponAmmo : CmdConsoleBattleBase
{
    public int PlayerID;
    public int BulletsCount;

    public void Execute(ManagerControllerRoles roles, ManagerNetworkModelsWeapons weapons)
    {
        if (Utils.GetCharacterForPlayer(roles, PlayerID) is { } character)
            weapons.Models[character.Model.CurrentWeaponID.Value].Bullets.Value = (ushort)BulletsCount;
    }
}
