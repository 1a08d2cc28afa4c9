/*
 * Fills in the popup task for shop exchanges: the base class handles queueing and execution, and
 * this class picks the command, the border and the items.
 */
using Game.Client;
using Game.Core.Shared;

namespace ApplicationSystems;

/// <summary>For a handler whose master requests exchanges. <see cref="ExecutorCustomRequestHandler"/> does not use it.</summary>
public class RequestProcessorShopExchange(SharedLogicNetExecutor executor, Container container, IDefinitionHolder definitions)
    : RequestProcessorPopupTask(executor, container)
{
    public override TypePopup Type => TypePopup.ReceivingItems;

    protected override string CommandName => WireNames.CmdClientShopExchange;

    protected override GradientStyle? Border =>
        definitions.TryGetDataTypedComponent<GradientStyle>(DoHandleNotificationTaskAddItem.BorderStyle, out var style) ? style : null;

    /// <summary>
    /// The request carries only an id, so the items come from the definitions; an id without an
    /// item list shows none.
    /// </summary>
    protected override void ShowItems(INotificationView view) =>
        view.SetPreviewItemList(definitions.GetContent(((SharedArgsSimpleString)Args.CommandArgs).value));
}
