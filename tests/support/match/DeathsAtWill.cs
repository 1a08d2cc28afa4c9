/*
 * Puts two opposing characters into a battle, and kills one by dealing damage through
 * ManagerDamages rather than by writing the health.
 */
using Game.Match;
using Tests.Simulation;

namespace Tests.MatchFlow;

public static class DeathsAtWill
{
    /// <summary>Somebody of each team, the first one first.</summary>
    public static ControllerCharacter[] AddPair(this ServerBattle battle) =>
        [battle.CreateCharacter(TeamNumber.First, new(0, 0, -27)), battle.CreateCharacter(TeamNumber.Second, new(0, 0, 27))];

    /// <summary>
    /// The killer is passed by ID, so the death is credited to that character.
    /// </summary>
    public static void Kill(this ServerBattle battle, ControllerCharacter victim, ControllerCharacter killer) =>
        battle.Get<ManagerDamages>().TakeDamageOutWeapon(killer.ID, victim.ID, 1000);
}
