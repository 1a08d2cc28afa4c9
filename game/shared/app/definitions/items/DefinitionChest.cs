using System.ComponentModel.DataAnnotations;
using ApplicationSystems.DataModels;

namespace Game.Definitions;

/// <summary>What boxes can hold, and how likely it is.</summary>
public class DefinitionChest : DefinitionAsset, IValidatedDefinition
{
    public IEnumerable<string> FindProblems() =>
        permanentItems
            .Where(row => row.min < 0 || row.min > row.max)
            .Select(row => $"permanentItems: the min of {row.definitionId} must be from 0 to its max, but is {row.min}.");

    /// <summary>Luck is multiplied by it after each box without a rare item.</summary>
    public float luckModifier;

    public List<RareChance> rareChances = [];

    /// <summary>Rolled for each box.</summary>
    public List<PermanentItems> permanentItems = [];

    [DefinitionId]
    public List<string> dropItemList = [];

    /// <summary>Skins that may come as an extra.</summary>
    [DefinitionId]
    public List<string> dropSkinsBonus = [];

    public class RareChance
    {
        public TypeRarity rarity;
        public float baseChance;
    }
}

public class PermanentItems
{
    [DefinitionId]
    public string definitionId = "";

    [Range(0, 1)]
    public float chance;

    public int min;

    /// <summary>The exclusive upper bound.</summary>
    public int max;
}
