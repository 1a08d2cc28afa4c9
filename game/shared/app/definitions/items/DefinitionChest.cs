using System.ComponentModel.DataAnnotations;
using ApplicationSystems.DataModels;

namespace Game.Definitions;

/// <summary>What boxes can hold, and how likely it is.</summary>
public class DefinitionChest : DefinitionAsset, IValidatedDefinition
{
    /// <summary>Luck is multiplied by it after each box without a rare item.</summary>
    [Range(1.0, 1000.0)]
    public float luckModifier;

    public List<RareChance> rareChances = [];

    /// <summary>Rolled for each box.</summary>
    public List<PermanentItems> permanentItems = [];

    [DefinitionLink(typeof(DefinitionItem))]
    public List<string> dropItemList = [];

    /// <summary>Skins that may come as an extra.</summary>
    [DefinitionLink(typeof(DefinitionItem))]
    public List<string> dropSkinsBonus = [];

    public IEnumerable<string> FindProblems() =>
        permanentItems
            .Where(row => row.min > row.max)
            .Select(row => $"permanentItems give {row.definitionId} a min of {row.min}, which is above its max of {row.max}.");

    public class RareChance
    {
        public TypeRarity rarity;

        [Range(0.0, 1.0)]
        public float baseChance;
    }
}

public class PermanentItems
{
    [DefinitionLink(typeof(DefinitionItem))]
    public string definitionId = "";

    [Range(0.0, 1.0)]
    public float chance;

    [Range(0, int.MaxValue)]
    public int min;

    /// <summary>The exclusive upper bound.</summary>
    public int max;
}
