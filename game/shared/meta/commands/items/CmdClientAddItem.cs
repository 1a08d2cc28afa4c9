namespace ApplicationSystems.DataModels;

/// <summary>Adds to an item's count or takes from it, down to 0. The item's limit does not apply.</summary>
[CommandName(WireNames.CmdClientAddItem)]
public class CmdClientAddItem(IDefinitionHolder definitions) : ItemCountCommand(definitions)
{
    protected override void Change(IModelPlayerState context, DefinitionItemMeta meta, int value)
    {
        if (context.TryGetInventoryItem(meta.definitionId, out var item))
            item.AddClamped(value);
        else
            context.PlayerState.inventory.Add(new(meta.definitionId, Math.Max(0, value)));
    }
}
