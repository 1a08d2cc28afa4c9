/*
 * Fills in the popup task for box drops, while its base class queues the popup, waits for the
 * player and executes the request.
 */
using Game.Core.Shared;

namespace ApplicationSystems;

public class RequestProcessorBoxOpenTask(SharedLogicNetExecutor executor, Container container)
    : RequestProcessorPopupTask(executor, container)
{
    public override TypePopup Type => TypePopup.BoxOpen;

    protected override string CommandName => WireNames.CmdClientOpenBox;

    protected override void ShowItems(INotificationView view)
    {
        // The cast relies on CanHandleRequest having matched the command name.
        var drop = (SharedArgsPlayerBoxItems)Args.CommandArgs;
        view.ShowBox(drop.BoxDefinitionId, [.. drop.Items.Select(item => new InventoryItem(item.Key, item.Value))]);
    }
}
