using ApplicationSystems.DataModels;
using Engine;
using Game.Core.Shared;
using Game.Definitions;

namespace ApplicationSystems;

/// <summary>For a handler whose master requests exchanges. <see cref="ExecutorCustomRequestHandler"/> does not use it.</summary>
public class RequestProcessorShopExchange(SharedLogicNetExecutor executor, Container container, IDefinitionHolder definitions)
    : RequestProcessorPopupTask(executor, container)
{
    const string BorderStyle = "Gradient_Notify_Add";

    public override TypePopup Type => TypePopup.ReceivingItems;

    protected override string CommandName => WireNames.CmdClientShopExchange;

    protected override GradientStyle? Border =>
        definitions.TryGetDataTypedComponent<GradientStyle>(BorderStyle, out var style) ? style : null;

    protected override List<InventoryItem> GetItems() =>
        definitions.TryGetDataTypedComponent<ItemList>(((SharedArgsSimpleString)Args.CommandArgs).value, out var list)
            ? list.content.ConvertAll(item => new InventoryItem(item.itemId, item.itemCount))
            : [];
}
