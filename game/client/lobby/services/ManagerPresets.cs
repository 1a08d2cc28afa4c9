/*
 * Keeps the player's presets in step with the preset items in the inventory and reports changes of
 * slot contents. Lookups by preset id go through GetActualPresets, which runs ActualizePresets
 * first, so even a read may send commands that add and fill presets. Initialize subscribes to the
 * slots of present and later presets, and each change of content then reaches OnSlotChange. Slot
 * contents are changed by commands to the shared logic, not by writing to the state here.
 */
using Core.Logging;
using Game.Core.Shared;

namespace Game.Client;

public class LoggerPreset : Logger<LoggerPreset>;

public class PresetSlotChangeArgs(string? contentId, string presetId, ushort slotId) : GameEventArgs
{
    public readonly string? contentId = contentId;
    public readonly string presetId = presetId;
    public readonly ushort slotId = slotId;
}

/// <summary>Gives every owned preset item its preset, changes slots and announces their changes.</summary>
public class ManagerPresets(IDefinitionHolder definitionHolder, IManagerSharedLogicClient sharedLogic, IModelPlayerState stateHolder)
    : IInitializable,
        IDisposable
{
    readonly SubscribeAggregator _subscribeAggregator = new();

    public GameEvent<PresetSlotChangeArgs> OnSlotChange { get; } = new();

    ModelPlayerState State => stateHolder.PlayerState;

    public void Initialize()
    {
        // Presets that are added later, such as those from ActualizePresets, are caught by the
        // event; the ones already in the state need the loop.
        _subscribeAggregator.ListenEvent(State.presets.OnAddItem, (_, args) => Watch(args.Value));
        State.presets.ForEach(Watch);
    }

    public void Dispose() => _subscribeAggregator.Unsubscribe();

    /// <summary>Adds the missing presets and gives them the default equipment.</summary>
    public void ActualizePresets()
    {
        var owned = State
            .inventory.Select(item => item.definitionId)
            .Where(id => definitionHolder.TryGetTypedDefinition<IDefinitionItemPreset>(id, out _))
            .ToList();
        // Spares the search by id on each read when nothing is missing: 3 presets for 3 owned
        // items end here, 2 presets for 3 items go on.
        if (State.presets.Count >= owned.Count)
            return;

        var missing = owned.FindAll(id => State.FindPreset(id) is null);
        foreach (var id in missing)
            sharedLogic.ExecuteCommand<CmdClientPresetAdd>(new SharedArgsSimpleString(id));
        // Presets are added in inventory order but filled in reverse: with a, b and c missing, the
        // default equipment goes to c, then b, then a.
        missing.Reverse();
        // The presets are looked up again because the commands above create them. An id that still
        // has no preset gives null, which OfType drops.
        foreach (var preset in missing.Select(State.FindPreset).OfType<ModelPreset>())
            Fill(preset);
    }

    public List<ModelPreset> GetActualPresets()
    {
        ActualizePresets();
        return State.presets;
    }

    public ModelPreset GetPreset(string presetId) =>
        GetActualPresets().Find(preset => preset.id == presetId) ?? throw new KeyNotFoundException($"There is no preset \"{presetId}\".");

    public ModelSlot GetSlot(string presetId, ushort slotId) =>
        GetPreset(presetId).FindSlot(slotId) ?? throw new KeyNotFoundException($"The preset \"{presetId}\" has no slot {slotId}.");

    public bool CheckItemIsInPreset(string presetId, string itemDefinitionId) =>
        GetPreset(presetId).slots.Exists(slot => slot.content.Value == itemDefinitionId);

    /// <summary>A refusal is only logged.</summary>
    public void PresetChangeSlot(string presetId, ushort slotId, string itemId)
    {
        // A result still in progress is not a refusal, so it is not logged.
        var result = sharedLogic.ExecuteCommand<CmdClientPresetChangeSlot>(new SharedArgsPresetChangeSlot(presetId, slotId, itemId));
        if (!result.IsDone && result.GetResult() != ExecutionResult.ExecuteInProgress)
            LoggerPreset.LogDebug($"CmdClientPressetChangeSlot fail: {result.GetResult()} {result.Message}");
    }

    void Fill(ModelPreset preset)
    {
        foreach (var item in ((DefinitionPlayerState)definitionHolder[DefinitionConst.definitionPlayerState]).defaultPreset)
        {
            // Takes the first empty slot of the item's type. Two default items of one type get two
            // slots once the first command has filled its slot.
            if (preset.slots.Find(slot => slot.type == item.slotType && string.IsNullOrEmpty(slot.content.Value)) is not { } free)
            {
                LoggerPreset.LogWarning($"error create presset:{preset.id} not exist free slot:{item.slotType}");
                continue;
            }
            // If several default items go to Main slots, the last of them stays as lastWeapon.
            if (free.type == TypeItem.Main)
                preset.lastWeapon.Value = item.definitionId;
            PresetChangeSlot(preset.id, free.id, item.definitionId);
        }
    }

    /// <summary>
    /// Must run once per preset, or each change would be announced twice. It covers the slots that
    /// the preset has at this moment.
    /// </summary>
    void Watch(ModelPreset preset)
    {
        foreach (var slot in preset.slots)
            _subscribeAggregator.ListenEvent(slot.content, (_, args) => OnSlotChange.Dispatch(this, new(args.Value, preset.id, slot.id)));
    }
}
