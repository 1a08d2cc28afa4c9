namespace Game.Match;

/// <summary>Gives the type of a weapon; fails if there is no such weapon.</summary>
public sealed class UpdateWeaponType(Parameter<ID> weaponID, Parameter<string> weaponType) : AiAction
{
    protected override void Execute()
    {
        if (Agent.Resolve<ManagerControllerWeapons>().TryGetController(weaponID.Value, out var weapon))
            weaponType.Value = WeaponTypes.Classify(weapon.Definition);
        End(weapon is not null);
    }
}
