/*
 * Finds the player's character and deals it a fixed amount of damage through ManagerDamages;
 * without such a character nothing happens.
 */
using Game.Utilities;

namespace Game.Match;

/// <summary>Kills a player's character.</summary>
public class CmdKillCharacter : CmdConsoleBattleBase
{
    const int Damage = 1000;

    public int PlayerID;

    /// <summary>Credits the kill to the first enemy, if there is one.</summary>
    public bool KillAnyEnemy;

    public void Execute(ManagerControllerRoles roles, ManagerControllerCharacters characters, ManagerDamages damages)
    {
        if (Utils.GetCharacterForPlayer(roles, PlayerID) is not { } victim)
            return;
        // If no enemy is wanted or found, the victim counts as its own dealer and no weapon is
        // named.
        if (
            KillAnyEnemy
            && characters.Controllers.Values.FirstOrDefault(other => other.Model.Team.Value != victim.Model.Team.Value) is { } enemy
        )
            damages.TakeDamage(enemy.ID, victim.ID, enemy.Model.CurrentWeaponID.Value, Damage);
        else
            damages.TakeDamageOutWeapon(victim.ID, victim.ID, Damage);
    }
}
