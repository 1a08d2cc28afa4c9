/*
 * Maps each rarity to its colours and its text key. The getters scan the lists and throw when a
 * rarity has no row, while FindProblems reports such gaps beforehand. If a rarity has two rows,
 * the first one wins.
 */
namespace ApplicationSystems.DataModels;

/// <summary>How the screens show each rarity.</summary>
public class DefinitionGuiViewSettings : DefinitionAsset, IValidatedDefinition
{
    public List<RareStyle> rareStyles = [];
    public List<RareKeys> rareLocalizeKeys = [];

    public RareStyle GetRareStyle(TypeRarity rarity) => rareStyles.Find(style => style.rarity == rarity) ?? throw NotFound(rarity);

    /// <summary>
    /// A row whose key is null throws just like a missing row, but an empty key is returned as it
    /// is.
    /// </summary>
    public string GetRareKey(TypeRarity rarity) => rareLocalizeKeys.Find(keys => keys.rarity == rarity)?.key ?? throw NotFound(rarity);

    public IEnumerable<string> FindProblems() =>
        [
            .. FindMissing(nameof(rareStyles), rareStyles.Select(style => style.rarity)),
            .. FindMissing(nameof(rareLocalizeKeys), rareLocalizeKeys.Select(keys => keys.rarity)),
        ];

    /// <summary>
    /// With rows for normal and rare only, this yields five messages, from superRare to notRarity.
    /// Duplicate rows are not reported.
    /// </summary>
    static IEnumerable<string> FindMissing(string table, IEnumerable<TypeRarity> rarities) =>
        Enum.GetValues<TypeRarity>().Except(rarities).Select(rarity => $"{table} need a row for {rarity}.");

    static ArgumentException NotFound(TypeRarity rarity) => new($"Rare style:{rarity} not founf in DefinitonGuiViewSettings");

    public class RareStyle
    {
        public TypeRarity rarity;
        public Color textColor;
        public Color backColor;
        public Color backColor2;
        public Color borderColor;

        public string Text => rarity.ToString();
    }

    public class RareKeys
    {
        public TypeRarity rarity;
        public string key = "";

        public string Text => $"{rarity}:{key}";
    }
}
