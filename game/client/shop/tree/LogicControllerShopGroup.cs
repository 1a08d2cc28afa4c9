/*
 * Controls one group of the shop tree, whose children are tiles or further groups, keyed by id.
 * Setup has to come before initialization, which reads the group's info and chooses its view.
 * Afterwards the tree grows through Find and Add and shrinks through Remove, and the factory is
 * given this group's view as the place for new children.
 */
namespace Game.Client;

public class LogicControllerShopGroup(IDefinitionHolder definitions, ManagerLocalization localization, IModelPlayerState player)
    : LogicControllerShopElem
{
    /// <summary>
    /// Holds the children in the order they were added; ViewSort sorts the view and leaves this
    /// order alone.
    /// </summary>
    readonly OrderedDictionary<string, LogicControllerShopElem> _nodes = [];
    ShopElemsFactory _factory = null!;
    GuiControllerShopGroup _viewContainer = null!;
    GuiControllerShopGroup _view = null!;
    ShopGroupNode _groupNode = null!;
    ModelShopSession _session = null!;
    ShopGroupInfo _info = null!;

    public override string Id => _groupNode.id;

    public bool IsEmpty => _nodes.Count == 0;

    bool IsRoot => Id == ShopTreeView.RootId;

    public void Setup(ShopElemsFactory factory, GuiControllerShopGroup viewContainer, ShopGroupNode groupNode, ModelShopSession session)
    {
        _factory = factory;
        _viewContainer = viewContainer;
        _groupNode = groupNode;
        _session = session;
    }

    /// <summary>
    /// Goes depth first: a group with tile a and a subgroup g that holds b gives the group, a, g,
    /// b.
    /// </summary>
    public override List<LogicControllerShopElem> GetNodes() => [this, .. _nodes.Values.SelectMany(node => node.GetNodes())];

    public LogicControllerShopElem? Find(string childId) => _nodes.GetValueOrDefault(childId);

    public LogicControllerShopElem Add(string nodeId)
    {
        if (_nodes.ContainsKey(nodeId))
            throw new ArgumentException($"Can't add node: {nodeId} exist in {Id}");
        return _nodes[nodeId] = ControllerAggregator.AddInnerController(_factory.Create(nodeId, _view), _factory.RemoveController);
    }

    public void Remove(string id)
    {
        // An id that is not a direct child is ignored, which lets the tree offer one id to all its
        // groups.
        if (_nodes.Remove(id, out var node))
            ControllerAggregator.RemoveInnerController(node);
    }

    public void ViewSort(IComparer<string> comparer) => _view.Sort(comparer);

    /// <summary>Counts down to the first end among the group's shown items.</summary>
    public void UpdateTimers()
    {
        if (!_info.showTimer)
            return;
        // An end time of long.MaxValue means no end and is left out. With ends of 500, 300 and
        // long.MaxValue the timer gets 300; with no timed item it is told to hide.
        var first = _session
            .Items.Where(item => item.endTime != long.MaxValue && _groupNode.TryGetNode(item.id, out _))
            .MinBy(item => item.endTime);
        _view.SetTimer(first is not null, first is null ? default : player.TimeEndTimeToClient(first.endTime));
    }

    protected override void CustomInit()
    {
        _info = definitions.RequireComponent<ShopGroupInfo>(_groupNode.groupPreview);
        _view = IsRoot ? _viewContainer : _viewContainer.AddOrUpdate<GuiControllerShopGroup>(Id, _info.typeGroup.ToString())!;
        if (_info.isVisible)
            _view.SetTitle(localization.GetTranslate(_info.nameKey));
        UpdateTimers();
    }

    protected override void CustomUninit()
    {
        // The root uses the container itself as its view and added nothing to it, so it has
        // nothing to remove.
        if (!IsRoot)
            _viewContainer.Remove(Id);
        _nodes.Clear();
    }
}
