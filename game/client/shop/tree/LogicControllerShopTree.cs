namespace Game.Client;

/// <summary>The part of the shop's tree that is on screen: the shown items and the groups on their paths.</summary>
public class LogicControllerShopTree : LogicControllerBase
{
    GuiControllerShopNew _window = null!;
    IShopNode _definitionRoot = null!;
    ShopElemsFactory _factory = null!;
    LogicControllerShopGroup _root = null!;

    List<LogicControllerShopGroup> Groups => [.. _root.GetNodes().OfType<LogicControllerShopGroup>()];

    public void Setup(GuiControllerShopNew window, IShopNode definitionRoot, ShopElemsFactory factory)
    {
        _window = window;
        _definitionRoot = definitionRoot;
        _factory = factory;
    }

    /// <summary>Creates the item's tile and the missing groups above it. An item that the tree does not list gets none.</summary>
    public void AddNode(string id)
    {
        List<string> path = [];
        _definitionRoot.GetPath(id, path);
        LogicControllerShopElem node = _root;
        foreach (var step in path.Skip(1))
        {
            var parent = (LogicControllerShopGroup)node;
            node = parent.Find(step) ?? parent.Add(step);
        }
    }

    public void Remove(string id) => Groups.ForEach(group => group.Remove(id));

    /// <summary>Inner groups go first, so that a whole emptied chain disappears in one pass.</summary>
    public void RemoveEmptyGroups()
    {
        foreach (var group in Enumerable.Reverse(Groups).Where(group => group.IsEmpty))
            Remove(group.Id);
    }

    public void Sorting(IComparer<string> comparer) => Groups.ForEach(group => group.ViewSort(comparer));

    public void UpdateGroupTimers() => Groups.ForEach(group => group.UpdateTimers());

    protected override void CustomInit() =>
        _root = (LogicControllerShopGroup)
            ControllerAggregator.AddInnerController(_factory.Create(ShopTreeView.RootId, _window.RootGroup), _factory.RemoveController);
}
