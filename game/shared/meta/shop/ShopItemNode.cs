/*
 * Forms the leaves of the shop tree, where the recursion of ShopGroupNode ends. An item counts as
 * one and is matched by its itemId alone.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Definitions;

public class ShopItemNode : IShopNode
{
    [DefinitionId]
    public string itemId = "";

    public string Id => itemId;
    public bool IsGroup => false;
    public int GetItemCount => 1;

    public void GetItems(List<IShopNode> items) => items.Add(this);

    public bool TryGetNode(string nodeId, [NotNullWhen(true)] out IShopNode? node)
    {
        node = itemId == nodeId ? this : null;
        return node is not null;
    }

    public bool GetPath(string nodeId, List<string> path)
    {
        if (itemId != nodeId)
            return false;
        path.Insert(0, itemId);
        return true;
    }

    /// <summary>
    /// Adds nothing, because the parent group has already listed this item's id.
    /// </summary>
    public void GetItemsOrder(List<string> orderList) { }

    public override string ToString() => itemId;
}
