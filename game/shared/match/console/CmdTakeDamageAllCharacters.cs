namespace Game.Match;

/// <summary>Every character shoots itself in the head.</summary>
public class CmdTakeDamageAllCharacters : CmdConsoleBattleBase
{
    public byte Damage;

    public void Execute(ManagerControllerCharacters characters, ManagerDamages damages)
    {
        // A death may add a character, as in zombie escape.
        foreach (var character in characters.Controllers.Values.ToArray())
            damages.TakeDamage(character.ID, character.ID, character.Model.CurrentWeaponID.Value, Damage, CharacterHitType.Head);
    }
}
