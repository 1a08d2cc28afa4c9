/*
 * Writes an item's id into one preset slot or empties it: CanExecute finds the preset and slot and
 * then tests the item, and Apply repeats both lookups without null checks, so it must follow a
 * passed check.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Equips an owned item in a slot of its type, or clears the slot.</summary>
[CommandName(WireNames.CmdClientPresetChangeSlot)]
public class CmdClientPresetChangeSlot(IDefinitionHolder definitions) : PlayerCommand<SharedArgsPresetChangeSlot>
{
    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsPresetChangeSlot args)
    {
        var id = args.equipDefinitionId;
        if (context.PlayerState.FindPreset(args.presetId) is not { } preset)
            return Error($"Presset id: {args.presetId} is not exist!");
        if (preset.FindSlot(args.slotId) is not { } slot)
            return Error($"Slot id: {args.slotId} is not exist in presset: {args.presetId}");
        // Clearing needs just the preset and the slot, so the item checks below are skipped.
        if (string.IsNullOrEmpty(id))
            return Done();
        if (!ManagerMetaStateV2.CheckItemCount(context.PlayerState, id, 1, out _))
            return new(ExecutionResult.NoResources, "Equip not exist in player state or zero count!");
        if (definitions[id] is not IDefinitionItem item)
            return Error($"Item: {id} is not equipped!");
        if (item.Item != slot.type)
            return Error($"need slot type:{slot.type} item slot:{item.Item}");
        // Every slot of this preset is searched, the target included, so equipping an item again
        // where it already sits is refused; other presets are not looked at.
        return preset.slots.Exists(other => other.content.Value == id) ? Error("Item allready use in presset") : Done();
    }

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsPresetChangeSlot args)
    {
        var preset = context.PlayerState.FindPreset(args.presetId)!;
        var slot = preset.FindSlot(args.slotId)!;
        // A null id arrives at the master as an empty one.
        var id = args.equipDefinitionId ?? "";
        slot.content.Value = id;
        // Clearing a slot leaves lastWeapon as it was, and so does filling a slot that is neither
        // Main nor Melee.
        if (id.Length > 0 && slot.type is TypeItem.Main or TypeItem.Melee)
            preset.lastWeapon.Value = id;
        return Done();
    }
}
