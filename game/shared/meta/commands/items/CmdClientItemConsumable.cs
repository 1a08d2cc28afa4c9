/*
 * Uses up one unit of a consumable weapon or support item: CanExecute refuses an id that is
 * undefined, of another type or not owned, and Apply depends on that check because it takes the
 * found item as non-null.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Spends one consumable. The last one leaves its slot in the first preset.</summary>
[CommandName(WireNames.CmdClientItemConsumable)]
public class CmdClientItemConsumable(IDefinitionHolder definitions) : PlayerCommand<SharedArgsSimpleString>
{
    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsSimpleString args)
    {
        var id = args.value;
        if (!definitions.TryGetDefinition(id, out var definition))
            return Error($"Item {id} not exist in definition");
        if (definition is not DefinitionItem item)
            return Error($"Item:{id} is not DefinitionItem");
        if (item.itemType is not (TypeItem.ConsumableWeapon or TypeItem.ConsumableSupport))
            return Error($"Item:{id} is not consumable");
        return ManagerMetaStateV2.CheckItemCount(context.PlayerState, id, 1, out _) ? Done() : Lacks(id, 1);
    }

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleString args)
    {
        var state = context.PlayerState;
        var item = state.FindItem(args.value)!;
        item.Add(-1);
        // The slot is emptied only when the count falls below 1: from 2 to 1 the item stays
        // equipped. With no preset or no matching slot the pattern fails and nothing is cleared.
        if (item.count.Value < 1 && state.presets.FirstOrDefault()?.slots.Find(slot => slot.content.Value == args.value) is { } emptied)
            emptied.content.Value = "";
        return Done();
    }
}
