/*
 * Forms the branches of the shop tree. Each query is passed on to the child nodes, which are
 * groups or items, and recursion ends at the items or at an empty group.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Definitions;

public class ShopGroupNode : IShopNode
{
    /// <summary>
    /// A group that is given no id gets a random one, different for each instance.
    /// </summary>
    public string id = Guid.NewGuid().ToString();

    /// <summary>The definition whose <see cref="ShopGroupInfo"/> says how the group is shown.</summary>
    [DefinitionId]
    public string groupPreview = "";

    public bool isTabGroup;

    /// <summary>The tab's id, whose definition carries its <see cref="ShopGroupInfo"/>.</summary>
    [DefinitionId]
    public string tabGroupInfo = "";

    public List<IShopNode> nodes = [];

    public string Id => id;
    public bool IsGroup => true;
    public int GetItemCount => nodes.Sum(node => node.GetItemCount);

    public void GetItems(List<IShopNode> items)
    {
        foreach (var node in nodes)
            node.GetItems(items);
    }

    public bool TryGetNode(string nodeId, [NotNullWhen(true)] out IShopNode? node)
    {
        node = id == nodeId ? this : null;
        // A match in this node or an earlier child ends the loop, so a later child cannot
        // overwrite node.
        for (var i = 0; node is null && i < nodes.Count; i++)
            nodes[i].TryGetNode(nodeId, out node);
        return node is not null;
    }

    public bool GetPath(string nodeId, List<string> path)
    {
        if (id == nodeId)
        {
            path.Add(id);
            return true;
        }
        if (!nodes.Exists(node => node.GetPath(nodeId, path)))
            return false;
        // Parents are put in front while the recursion returns, giving root, tab, item. The order
        // holds only if the caller passes an empty list.
        path.Insert(0, id);
        return true;
    }

    public void GetItemsOrder(List<string> orderList)
    {
        // All direct children come before anything from deeper levels of this group.
        orderList.AddRange(nodes.Select(node => node.Id));
        foreach (var group in nodes.OfType<ShopGroupNode>())
        {
            if (group.isTabGroup)
                orderList.Add(group.tabGroupInfo);
            group.GetItemsOrder(orderList);
        }
    }

    public override string ToString() => $"{groupPreview} count:{GetItemCount}";
}
