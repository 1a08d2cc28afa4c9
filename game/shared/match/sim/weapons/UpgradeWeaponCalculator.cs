/*
 * Combines a weapon's definition with the upgrade row for the same id and level. SetContent has to
 * run first, as it supplies both the holder and the upgrade table that GetWeaponInfo searches. An
 * id that isn't a weapon, or a level without a row, ends in an ExceptionDefinition.
 */
using ApplicationSystems.DataModels;

namespace Game.Match;

/// <summary>Calculates a weapon's values at each upgrade level.</summary>
public class UpgradeWeaponCalculator
{
    const string DEFINITION_GAME_META = "DefinitionGameMeta";

    IDefinitionHolder _definitionHolder = null!;
    DefinitionGameMeta? _definitionGameMeta;

    public void SetContent(IDefinitionHolder definitionHolder)
    {
        _definitionHolder = definitionHolder;
        // If this leaves null, the failure shows only later: GetWeaponInfo then throws the error
        // about the missing level.
        definitionHolder.TryGetTypedDefinition(DEFINITION_GAME_META, out _definitionGameMeta);
    }

    /// <summary>A level changes damage and power, nothing else.</summary>
    public WeaponInfo GetWeaponInfo(string definitionId, int level)
    {
        if (_definitionHolder[definitionId] is not DefinitionWeapon weapon)
            throw new ExceptionDefinition($"Definition {definitionId} is not weapon!");
        var upgrade =
            _definitionGameMeta?.upgrades.Find(row => row.definitionId == definitionId && row.level == level)
            ?? throw new ExceptionDefinition($"Definition {definitionId} not has upgrade level:{level}");
        var info = weapon.Info;
        info.Damage = upgrade.damage;
        // A power of 12.9 in the row becomes 12.
        info.Power = GetPower(upgrade.power);
        return info;
    }

    /// <summary>Cuts off the fraction. Infinity gives the smallest integer.</summary>
    public static int GetPower(float power) => float.IsPositiveInfinity(power) ? int.MinValue : (int)power;
}
