/*
 * Reads one figure from a weapon for a perk's text, with a fixed fallback when the definition is
 * null or no weapon.
 */
using Game.Match;

namespace ApplicationSystems.DataModels;

/// <summary>A figure of a weapon for the description of a perk.</summary>
public interface IPerkValue
{
    object GetValue(IDefinition definition);
}

public class PerkWeaponZoomValue : IPerkValue
{
    /// <summary>
    /// The cast makes the whole conditional an object, so the fallback stays an int whatever the
    /// type of Zoom.
    /// </summary>
    public object GetValue(IDefinition definition) => definition is DefinitionWeapon weapon ? weapon.Zoom : (object)1;
}

public class PerkWeaponHeadDamageModify : IPerkValue
{
    public object GetValue(IDefinition definition) => definition is DefinitionWeapon weapon ? weapon.HeadDamageModifier : (object)1;
}

public class PerkWeaponAttackPerSeconds : IPerkValue
{
    public object GetValue(IDefinition definition) => definition is DefinitionWeapon weapon ? weapon.AttackPerSeconds : (object)0;
}
