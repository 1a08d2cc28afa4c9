/*
 * Builds a small shop tree in which the item id "a" occurs twice and checks how each traversal
 * orders, counts and finds nodes.
 */
namespace Tests.Meta;

public class ShopTreeTests
{
    [Fact]
    public void TheTreeIsSearchedDepthFirstAndOrderedLevelByLevel()
    {
        var first = new ShopItemNode { itemId = "a" };
        var tab = new ShopGroupNode
        {
            id = "t",
            isTabGroup = true,
            tabGroupInfo = "T",
            nodes = [first],
        };
        var root = new ShopGroupNode { id = "root", nodes = [tab, new ShopItemNode { itemId = "b" }, new ShopItemNode { itemId = "a" }] };
        List<string> order = [];
        List<string> path = [];
        List<IShopNode> items = [];

        root.GetItemsOrder(order);
        root.GetItems(items);

        // Root's children come first; the tab then adds its tabGroupInfo "T" ahead of its own
        // item.
        Assert.Equal(["t", "b", "a", "T", "a"], order);
        Assert.Equal(["a", "b", "a"], items.Select(item => item.Id));
        Assert.True(!root.GetPath("missing", path) && root.GetPath("a", path));
        // The same list already served the failed search, which may leave no entries in this
        // result.
        Assert.Equal(["root", "t", "a"], path);
        Assert.True(root.TryGetNode("a", out var found) && found == first && root.GetItemCount == 3);
    }
}
