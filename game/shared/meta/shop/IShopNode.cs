using System.Diagnostics.CodeAnalysis;

namespace Game.Definitions;

/// <summary>A tab, group or item in the shop window. Searches go depth first, and the first match wins.</summary>
public interface IShopNode
{
    string Id { get; }
    bool IsGroup { get; }

    /// <summary>The number of items at and below this node.</summary>
    int GetItemCount { get; }

    void GetItems(List<IShopNode> items);

    bool TryGetNode(string nodeId, [NotNullWhen(true)] out IShopNode? node);

    /// <summary>Adds the ids from this node down to the named one; leaves the list as it is if there is no such node.</summary>
    bool GetPath(string nodeId, List<string> path);

    /// <summary>Appends the ids by which tiles and tabs are sorted.</summary>
    void GetItemsOrder(List<string> orderList);
}
