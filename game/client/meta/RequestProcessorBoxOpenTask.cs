using ApplicationSystems.DataModels;
using Engine;
using Game.Core.Shared;

namespace ApplicationSystems;

public class RequestProcessorBoxOpenTask(SharedLogicNetExecutor executor, Container container)
    : RequestProcessorPopupTask(executor, container)
{
    public override TypePopup Type => TypePopup.BoxOpen;

    protected override string CommandName => WireNames.CmdClientOpenBox;

    protected override List<InventoryItem> GetItems() =>
        [.. ((SharedArgsPlayerBoxItems)Args.CommandArgs).Items.Select(item => new InventoryItem(item.Key, item.Value))];
}
