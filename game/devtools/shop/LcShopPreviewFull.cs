using Game.Client;

namespace Game.DevTools;

/// <summary>Stands in for the player's shop items with every item of the shop's tree.</summary>
public class LcShopPreviewFull(IDefinitionHolder definitions, World world) : LogicControllerBase, IShopItemsCalculator
{
    List<ModelShopItem> _fullItems = [];

    public List<ModelShopItem> GetActualItems() => _fullItems;

    protected override void CustomInit()
    {
        List<IShopNode> nodes = [];
        definitions.GetShopRoot().GetItems(nodes);
        _fullItems = nodes.ConvertAll(node => LcShopDebugCalculator.CreateItem(node.Id, world));
    }
}
