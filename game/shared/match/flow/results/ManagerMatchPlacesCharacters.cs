/*
 * Turns the result rows into places by adding a weighted equipment score to a weighted
 * contribution score. Both rest on Normalize, which makes values of different units comparable
 * within one match, so a score means nothing outside it. CalcPlacesPlayers writes only Place and
 * expects the statistics in the rows to be filled already.
 */
namespace Game.Match;

/// <summary>Ranks the participants by their contribution and their equipment.</summary>
public class ManagerMatchPlacesCharacters(
    World world,
    ManagerNetworkModelsCharacters modelsCharacters,
    ManagerNetworkModelsWeapons modelsWeapons,
    IDefinitionHolder definitionHolder
)
{
    const float PowerOfSkin = 100;

    readonly EndBattlePlacesConfig _config = world.Resources.Load<EndBattlePlacesConfig>("EndBattlePlacesConfig")!;

    public void CalcPlacesPlayers(IReadOnlyCollection<ModelPlayerEndBattle> players)
    {
        var equip = Normalize(players, GetEquipPower);
        var contribution = GetContributions(players);
        var place = 0;
        // The sort computes all scores before the first place is written. With the default
        // weights, equipment 1 and contribution 0.5 give 0.52 and beat equipment 0 and
        // contribution 0.51. Equal scores keep their incoming order and still get different
        // places.
        foreach (
            var player in players.OrderByDescending(player =>
                _config.EquipWeight * equip[player] + _config.ContributionWeight * contribution[player]
            )
        )
            player.Place = (byte)++place;
    }

    /// <summary>Returns each participant's contribution, at most 1.</summary>
    Dictionary<ModelPlayerEndBattle, float> GetContributions(IReadOnlyCollection<ModelPlayerEndBattle> players)
    {
        var sums = players.ToDictionary(player => player, _ => 0f);
        foreach (var type in Enum.GetValues<MatchContributionType>())
        foreach (var (player, part) in Normalize(players, player => GetValue(player, type)))
            sums[player] += _config.ContributionWeightSettings.GetValueOrDefault(type) * part;
        // The floor of 1 prevents division by zero or a negative number and keeps small sums as
        // they are. A best sum of 3 becomes 1, while -0.5 beside it becomes about -0.17.
        var top = Math.Max(sums.Values.DefaultIfEmpty().Max(), 1);
        return sums.ToDictionary(entry => entry.Key, entry => entry.Value / top);
    }

    /// <summary>Scales the values from 0 for the lowest to 1 for the highest. A missing value becomes 0.</summary>
    static Dictionary<ModelPlayerEndBattle, float> Normalize(
        IReadOnlyCollection<ModelPlayerEndBattle> players,
        Func<ModelPlayerEndBattle, float?> getValue
    )
    {
        var values = players.ToDictionary(player => player, getValue);
        // Nulls are skipped here. Values 100, 150 and 200 become 0, 0.5 and 1; if all are equal,
        // everyone gets 0 instead of a division by zero.
        var min = values.Values.Min() ?? 0;
        var max = values.Values.Max() ?? 0;
        return values.ToDictionary(entry => entry.Key, entry => entry.Value is { } value && max > min ? (value - min) / (max - min) : 0);
    }

    /// <summary>
    /// The last arm also catches any kind added to the enum later, which would count as task time
    /// until it gets its own arm.
    /// </summary>
    static float GetValue(ModelPlayerEndBattle player, MatchContributionType type) =>
        type switch
        {
            MatchContributionType.Kills => player.FragCount,
            MatchContributionType.Damage => player.DealDamages,
            MatchContributionType.Deaths => player.DeadCount,
            _ => player.TaskTime,
        };

    float? GetEquipPower(ModelPlayerEndBattle player)
    {
        if (!modelsCharacters.Models.ContainsKey(player.CharacterID))
        {
            LoggerMatch.LogError($"{nameof(ManagerMatchPlacesCharacters)}. Not found character with id: {player.CharacterID}");
            return null;
        }
        // Every character starts from the same base, so it cancels out in Normalize and only the
        // weapons make a difference.
        var power = PowerOfSkin;
        foreach (var weapon in modelsWeapons.GetWeaponsForOwner(player.CharacterID))
            power += ((DefinitionWeapon)definitionHolder[weapon.DefinitionID]).ItemVal;
        return power;
    }
}
