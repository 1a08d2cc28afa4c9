/*
 * Runs one slot of the row. Setup must come before Initialize, because CustomInit adds the view
 * under the slot's id and follows the slot's content. HandleContentChange then swaps the inner
 * item tile, while the UpdateBadge loop decides about the badge from that tile and the inventory.
 * Touches on the slot and on its tile both end in Select.
 */
namespace Game.Client;

/// <summary>One slot of the hub: the tile of its item, or a badge while it is empty and the player owns something that fits.</summary>
public class LogicControllerPresetSlot(IManagerLogicController controllers, IDefinitionHolder definitionHolder, IModelPlayerState player)
    : LogicControllerBase
{
    public const string ViewType = "slot";

    const double BadgeCheckSeconds = 1;

    /// <summary>What the tutorial calls the slots that it can point at, by slot id.</summary>
    static readonly string[] _selectionIds = [UiConst.MainSlotFirst, UiConst.MainSlotSecond, UiConst.MainSlotThird];

    ModelSlot _modelSlot = null!;
    IGuiViewCreator _viewCreator = null!;
    GuiControllerPresetSlot _presetSlot = null!;
    /// <summary>
    /// Null exactly while no item tile is shown, which UpdateBadge takes to mean an empty slot.
    /// </summary>
    LogicControllerArmoryItem? _content;

    /// <summary>Carries the slot's id as text.</summary>
    public GameEvent<GameEventSimpleArg<string>> IntentSelectSlot { get; } = new();

    /// <summary>
    /// Names the view in the row and travels in IntentSelectSlot, where the hub parses it back to a
    /// number. It must stay a plain number.
    /// </summary>
    string Key => $"{_modelSlot.id}";

    public void Setup(ModelSlot modelSlot, IGuiViewCreator viewCreator)
    {
        _modelSlot = modelSlot;
        _viewCreator = viewCreator;
    }

    protected override void CustomInit()
    {
        _presetSlot = _viewCreator.AddOrUpdate<GuiControllerPresetSlot>(Key, ViewType)!;
        var armory = (DefinitionArmory)definitionHolder[DefinitionConst.definitionArmory];
        // A type without an entry here keeps the picture of the template.
        if (armory.emptySlotInfo.Find(info => info.typeItem == _modelSlot.type) is { } emptySlot)
            _presetSlot.SetSlotIcon(emptySlot.emptyIcon?.Value);
        // Ids count from zero: 0 to 2 get a tutorial name, and from 3 on a slot has none.
        if (_modelSlot.id < _selectionIds.Length)
            _presetSlot.SetId(_selectionIds[_modelSlot.id]);
        _presetSlot.SetNotification(false, true);
        SubscribeAggregator.ListenEvent(_presetSlot.IntentSlotSelect, (_, _) => Select());
        SubscribeAggregator.Follow(_modelSlot.content, HandleContentChange);
        ProcessAggregator!.RegisterIEnumerateProcessor(UpdateBadge());
    }

    protected override void CustomUninit()
    {
        _content = null;
        _viewCreator.Remove(Key);
    }

    void Select() => IntentSelectSlot.Dispatch(this, new(Key));

    void HandleContentChange(string? content)
    {
        // The old tile goes first even if nothing replaces it, so a slot holds one tile at most.
        if (_content is not null)
            ControllerAggregator.RemoveInnerController(_content);
        _content = null;
        // Null and an empty text both mean an empty slot.
        if (string.IsNullOrEmpty(content))
            return;

        _content = ControllerAggregator.CreateInnerController<LogicControllerArmoryItem>(controllers);
        _content.Setup(content, _presetSlot.Content);
        // Makes a touch on the tile count as a touch on the slot.
        _content.SubscribeAggregator.ListenEvent(_content.IntentSelect, (_, _) => Select());
        _content.Initialize();
    }

    IEnumerator UpdateBadge()
    {
        while (true)
        {
            // The state is polled, so a new item or an emptied slot can take up to a second to
            // change the badge.
            _presetSlot.SetNotification(_content is null && player.PlayerState.inventory.Exists(Fits), true);
            yield return new CoroutineSystemWaitForSeconds(BadgeCheckSeconds);
        }
    }

    /// <summary>An item can be in one slot of a preset only.</summary>
    bool Fits(ModelItem item) =>
        item.count.Value > 0
        && !IsEquipped(item.definitionId)
        && definitionHolder.TryGetTypedDefinition<DefinitionItem>(item.definitionId, out var definition)
        && definition.itemType == _modelSlot.type;

    /// <summary>
    /// Only presets that contain this slot count. An item in another slot of the same preset is
    /// refused, while one used in a different preset still fits.
    /// </summary>
    bool IsEquipped(string itemId) =>
        player.PlayerState.presets.Exists(preset =>
            preset.slots.Contains(_modelSlot) && preset.slots.Exists(slot => slot.content.Value == itemId)
        );
}
