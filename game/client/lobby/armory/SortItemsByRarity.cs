namespace Game.Client;

/// <summary>Orders item ids by rarity. Ascending, ids without a definition come first, then those without a rarity.</summary>
public class SortItemsByRarity(IDefinitionHolder definitionHolder, bool byDescending) : IComparer<string>
{
    const int NoDefinition = -2;
    const int NoRarity = -1;

    public int Compare(string? x, string? y) => GetRank(x).CompareTo(GetRank(y)) * (byDescending ? -1 : 1);

    int GetRank(string? id) =>
        !definitionHolder.TryGetDefinition(id, out var definition) ? NoDefinition
        : definition is IRareItem item ? (int)item.Rarity
        : NoRarity;
}
