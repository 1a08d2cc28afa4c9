/*
 * Collects the bot's guns whose class equals the wanted type, stores the id of a random one and
 * asks the bot to change to it. Without a match the weapon id keeps its old value.
 */
namespace Game.Match;

/// <summary>Draws a random one of the bot's guns of a type; fails if it has none.</summary>
public sealed class ChangeWeaponTypeTask(Parameter<string> weaponType, Parameter<ID> weaponID) : AiAction
{
    readonly List<ID> _candidates = [];

    protected override void Execute()
    {
        var definitions = Agent.Resolve<IDefinitionHolder>();
        // The list is reused between runs; without this, guns found earlier could be drawn again.
        _candidates.Clear();
        foreach (var weapon in Agent.Resolve<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(Bot.ID))
            if (
                definitions[weapon.DefinitionID] is var definition
                && WeaponTypes.IsGun(definition)
                && WeaponTypes.Classify(definition) == weaponType.Value
            )
                _candidates.Add(weapon.ID);
        if (_candidates.Count > 0)
        {
            weaponID.Value = PickRandom(_candidates);
            Bot.ChangeWeapon(weaponID.Value);
        }
        End(_candidates.Count > 0);
    }
}
