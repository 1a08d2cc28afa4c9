namespace Game.Match;

/// <summary>Gives the id and the type of the weapon in hand; fails if there is none.</summary>
public sealed class UpdateSelfWeaponType(Parameter<ID> weaponID, Parameter<string> weaponType) : AiAction
{
    protected override void Execute()
    {
        if (Bot.CurrentActiveWeapon is { } weapon)
        {
            weaponID.Value = weapon.ID;
            weaponType.Value = WeaponTypes.Classify(weapon.Definition);
        }
        End(Bot.CurrentActiveWeapon is not null);
    }
}
