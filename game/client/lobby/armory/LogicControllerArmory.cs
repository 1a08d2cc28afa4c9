/*
 * Runs the armory dialog between OpenArmory and Close. Opening builds the screen, the details and
 * the 3D preview, subscribes to events, and fills tabs and tiles from the selected preset slot.
 * Tile clicks and refilled lists go through SelectItem, which writes the session's selected item
 * and picks what to compare it with. FillSelectedItem then redraws details and buttons; upgrades
 * and inventory changes come back to it. Upgrades are checked and run as shared-logic commands,
 * while equipping goes through the presets manager. Initialize has to come before OpenArmory,
 * because it makes the perk window that the screen's events use.
 */
using Client;
using Core.Logging;
using Game.Core.Shared;
using Game.GuiSystem.UI;

namespace Game.Client;

public class LoggerArmory : Logger<LoggerArmory>;

/// <summary>Lists the items that fit the selected preset slot, and lets the player compare, equip and upgrade them.</summary>
public class LogicControllerArmory(
    GUIManager guiManager,
    ModelMetaSession modelSession,
    ManagerMetaV2 meta,
    IDefinitionHolder definitionHolder,
    ManagerPresets presets,
    ManagerLocalization localization,
    IManagerSharedLogicClient sharedLogic,
    AnalyticsArmory analytics,
    ManagerGuiToast toast,
    ManagerInventory inventory,
    IManagerLogicController controllers,
    World world
) : LogicControllerBase
{
    readonly ModelArmorySession _session = modelSession.ArmorySession;
    readonly DefinitionArmory _definition = (DefinitionArmory)definitionHolder[DefinitionConst.definitionArmory];
    readonly SortItemsByRarity _sortByRarity = new(definitionHolder, false);
    readonly List<IFilter> _tabs = [];
    readonly List<LogicControllerArmoryItem> _items = [];
    LogicControllerPerkWindow _perkWindow = null!;
    LogicControllerArmoryContentPreview? _contentPreview;
    GuiControllerArmory? _screen;
    ArmoryItemDetails _details = null!;
    /// <summary>
    /// The base of the current comparison, kept so that a refresh caused by an inventory change
    /// shows the same difference as before.
    /// </summary>
    string _comparedItem = "";

    /// <summary>Until then, a click may be the second one of a double click on the upgrade button.</summary>
    double _doubleClickEnd;

    /// <summary>Raised by the back button and after equipping.</summary>
    public GameEvent<GameEventArgs> IntentExit { get; } = new();

    /// <summary>The player wants to know where to get the item with this id.</summary>
    public GameEvent<GameEventSimpleArg<string>> IntentFindItem { get; } = new();

    /// <summary>
    /// Decides which of the slot's items are listed; null if the slot's type has no filter. The
    /// screen is told of the choice when there are at least two tabs to choose from.
    /// </summary>
    public IFilter? CurrentTab
    {
        get;
        set
        {
            field = value;
            if (_tabs.Count > 1 && value is not null)
                _screen?.SetSelectTab(value);
        }
    }

    string SelectedItem => _session.SelectedInventoryItem.Value;
    /// <summary>
    /// Preset and slot are looked up from the session at each use, so they follow a change of
    /// selection without being stored here.
    /// </summary>
    ModelPreset Preset => presets.GetPreset(_session.SelectedPreset.Value);
    ModelSlot Slot => presets.GetSlot(_session.SelectedPreset.Value, _session.SelectedSlot.Value);

    public void OpenArmory()
    {
        analytics.ArmoryOnOpen(Preset);
        _screen = guiManager.CreateDialog<GuiControllerArmory>(GUIMap.ViewArmory, ShowDialogOptions.DefaultScreenOption);
        _details = new(_screen, meta, definitionHolder, localization);
        Listen(_screen);

        // The preview has to exist before the list is filled: filling selects an item, and the
        // listener of SelectedInventoryItem uses _contentPreview without a null check.
        _contentPreview = ControllerAggregator.CreateInnerController<LogicControllerArmoryContentPreview>(controllers);
        _contentPreview.Setup(_screen, modelSession, presets).Initialize();
        // Top bar items that the player does not own come back as null and are dropped by OfType.
        _screen.SetTopPanelItems([.. _definition.topBarItems.Select(FindOwned).OfType<ModelItem>()]);

        // The list is filled twice, so that the item in the slot is first compared with itself and not with an earlier selection.
        FillTabs(Slot);
        FillItemList(Slot);
    }

    /// <summary>Does nothing while the armory is closed.</summary>
    public void Close()
    {
        // The tiles go before the screen closes, because an item controller takes its tile out of
        // the screen's ArmoryItems when it ends.
        _items.ForEach(ControllerAggregator.RemoveInnerController);
        _items.Clear();
        // Listen subscribes anew at each opening, so without this a reopened armory would handle
        // an event twice.
        SubscribeAggregator.Unsubscribe();
        _perkWindow?.Close();
        if (_contentPreview is not null)
            ControllerAggregator.RemoveInnerController(_contentPreview);
        _contentPreview = null;
        _screen?.Close();
        _screen = null;
    }

    public void HandleIntentEquip()
    {
        presets.PresetChangeSlot(_session.SelectedPreset.Value, _session.SelectedSlot.Value, SelectedItem);
        // The marks are read from the preset's slots, so they are renewed after the slot has
        // changed.
        UpdateUsedItems();
        IntentExit.Dispatch(this, GameEventArgs.Empty);
    }

    public void HandleIntentUpgrade()
    {
        // With an upgrade at game time 100 and a DoubleClickSeconds of 0.3, clicks before 100.3
        // are ignored, so a double click does not buy two levels.
        if (world.GameTime < _doubleClickEnd)
            return;
        var args = new SharedArgsSimpleString(SelectedItem);
        var check = sharedLogic.CanExecuteCommand<CmdClientUpgradeItem>(args);
        if (check.IsDone)
        {
            sharedLogic.ExecuteCommand<CmdClientUpgradeItem>(args);
            _screen!.PlayUpgrade();
            _doubleClickEnd = world.GameTime + Pointers.DoubleClickSeconds;
        }
        else
        {
            ReportShortage(check);
        }
        // After success and refusal alike the item becomes its own base, which ends the comparison
        // with an earlier selection.
        FillSelectedItem(SelectedItem, SelectedItem);
    }

    protected override void CustomInit()
    {
        _perkWindow = ControllerAggregator.CreateInnerController<LogicControllerPerkWindow>(controllers);
        _perkWindow.Initialize();
    }

    protected override void CustomUninit()
    {
        // The base has disposed the inner controllers.
        _items.Clear();
        // With the list empty and this field null, the Close below does not remove inner
        // controllers a second time.
        _contentPreview = null;
        // The camera belongs to the scene's definition and not to this controller, so its target
        // is released here. Both the definition and its camera may be missing.
        if (definitionHolder.TryGetTypedDefinition<DefinitionSceneLobby>(DefinitionSceneLobby.Id, out var scene))
            scene.characterViewCamera?.Target = null;
        Close();
    }

    static (bool Coins, bool Shards) GetShortage(SlExecutionResult check)
    {
        // The deficit is keyed by resource id: the soft currency counts as coins, any other id as
        // shards. A deficit of soft alone gives (true, false), soft plus another id gives (true,
        // true), and a result without ResultNoResources gives (false, false).
        var deficit = SlExecutionResultExtended.TryGetComponent<ResultNoResources>(check, out var missing) ? missing.deficit : [];
        return (deficit.ContainsKey(DefinitionConst.soft), deficit.Keys.Any(id => id != DefinitionConst.soft));
    }

    ModelItem? FindOwned(string id) => meta.TryGetInventoryItem(id, out var item) ? item : null;

    void Listen(GuiControllerArmory screen)
    {
        SubscribeAggregator.Redispatch(screen.ControllerTopPanel.IntentGoToBack, IntentExit);
        SubscribeAggregator.ListenEvent(screen.IntentSelect, (_, args) => SelectItem(args.value));
        SubscribeAggregator.ListenEvent(screen.Perks.IntentShowInfo, HandlePerkShow);
        SubscribeAggregator.ListenEvent(screen.IntentLockMessageClick, (_, _) => IntentFindItem.Dispatch(this, new(SelectedItem)));
        SubscribeAggregator.ListenEvent(
            screen.IntentShardButtonClick,
            (_, _) => toast.ShowToastLocalizedMessage("key_item_location_chest")
        );
        SubscribeAggregator.ListenEvent(screen.IntentDragCharacter, (_, args) => _contentPreview!.DoRotate(args.value));
        // The preview follows the session's value and not the click, so a selection made by
        // refilling the list is shown too.
        SubscribeAggregator.ListenEvent(_session.SelectedInventoryItem, (_, args) => _contentPreview!.Preview(args.Value));
        SubscribeAggregator.ListenEvent(screen.IntentSelectFilter, HandleSelectTab);
        SubscribeAggregator.ListenEvent(inventory.Inventory.OnAddItem, (_, args) => HandleNewItem(args.Value));
        // This covers the items owned now; HandleNewItem adds the same watch to those that arrive
        // later.
        inventory.Inventory.ForEach(Watch);
    }

    /// <summary>The shop opens over the armory, and the master gives items at any time.</summary>
    void Watch(ModelItem item) => SubscribeAggregator.ListenEvent(item.count, (_, _) => FillSelectedItem(SelectedItem, _comparedItem));

    void HandleNewItem(ModelItem item)
    {
        Watch(item);
        FillSelectedItem(SelectedItem, _comparedItem);
    }

    void HandlePerkShow(object sender, GameEventPairArgs<string, int> args)
    {
        world.Host.Console.Info($"Intent show perk info:{args.Key} index:{args.value}");
        _perkWindow.Open(args.Key, args.value);
    }

    void HandleSelectTab(object sender, TabEventArgs args)
    {
        // If no tab has this id, CurrentTab becomes null and FillItemList lists nothing.
        CurrentTab = _tabs.Find(tab => tab.Id == args.Model.ID.Value);
        FillItemList(Slot);
    }

    void FillTabs(ModelSlot slot)
    {
        _tabs.Clear();
        _tabs.AddRange(GetFilters(slot).Select(filter => new FilterByItemList(filter, localization.GetTranslate(filter.titleKey))));
        _screen!.SetFilterTabs(_tabs);
        // The tab that holds the slot's item is opened, else the first one. The assignment comes
        // after _tabs and the screen's tabs are filled, because the setter counts the former and
        // selects among the latter.
        CurrentTab = _tabs.Find(tab => tab.CheckItem(slot.content.Value ?? "")) ?? _tabs.FirstOrDefault();
        FillItemList(slot);
    }

    IEnumerable<DefinitionArmory.ItemFilter> GetFilters(ModelSlot slot) =>
        _definition.filters.Where(filter => filter.slotType == slot.type);

    void FillItemList(ModelSlot slot)
    {
        // The items of the slot's filters are pooled, and one listed by several filters is kept
        // once. The current tab then narrows them down.
        var ids = GetFilters(slot)
            .SelectMany(filter => filter.itemList, (_, item) => item.definitionId)
            .Distinct()
            .Where(id => CurrentTab?.CheckItem(id) == true)
            .ToList();
        ActualizeItems(ids);
        // A filled slot selects its own item, even when the current tab does not list it; an empty
        // slot selects the first one listed. With an empty list the selection stays as it was.
        if (ids.Count > 0)
            SelectItem(string.IsNullOrEmpty(slot.content.Value) ? ids[0] : slot.content.Value);
    }

    void ActualizeItems(List<string> ids)
    {
        // Tiles that remain wanted are kept: going from a and b to b and c removes a, creates c
        // and leaves b alone.
        var (removed, added) = _items.ConvertAll(item => item.Id).Actualize(ids, false);
        // FindAll returns a new list, so _items can shrink inside the loop.
        foreach (var item in _items.FindAll(item => removed.Contains(item.Id)))
        {
            ControllerAggregator.RemoveInnerController(item);
            _items.Remove(item);
        }
        foreach (var id in added)
        {
            var item = ControllerAggregator.CreateInnerController<LogicControllerArmoryItem>(controllers);
            // Setup comes first, since the item's CustomInit uses the id and the view creator to
            // make its tile.
            item.Setup(id, _screen!.ArmoryItems);
            item.Initialize();
            item.SubscribeAggregator.ListenEvent(item.IntentSelect, (_, args) => SelectItem(args.value));
            _items.Add(item);
        }
        _screen!.ArmoryItems.Sort(_sortByRarity);
        // New tiles do not have their mark yet.
        UpdateUsedItems();
    }

    void UpdateUsedItems()
    {
        var slots = Preset.slots;
        // A tile is marked if any slot of the preset holds its item, not just the selected slot.
        foreach (var item in _items)
            item.SetUsedItems(slots.Exists(slot => slot.content.Value == item.Id));
    }

    void SelectItem(string id)
    {
        LoggerArmory.LogDebug($"Intent item select:{id}");
        // Read before the next assignment, which overwrites the value behind SelectedItem.
        var previous = SelectedItem;
        _session.SelectedInventoryItem.Value = id;
        // The delay protects the item just upgraded; after a selection the upgrade button answers
        // at once.
        _doubleClickEnd = 0;
        // Items are compared within one type. A skin chosen after a gun, or a first selection with
        // no known previous item, is compared with itself.
        var isComparable = meta.GetItemDefinition(previous) is { } other && other.itemType == meta.GetItemDefinition(id)?.itemType;
        FillSelectedItem(id, isComparable ? previous : id);
    }

    void FillSelectedItem(string id, string baseId)
    {
        // An id without an item definition leaves the details and buttons unchanged.
        if (meta.GetItemDefinition(id) is not { } definition)
            return;
        foreach (var item in _items)
            item.SetSelect(item.Id == id);
        _comparedItem = baseId;
        _details.Show(definition, baseId);

        var screen = _screen!;
        List<string> actions = [];
        var canEquip = sharedLogic
            .CanExecuteCommand<CmdClientPresetChangeSlot>(
                new SharedArgsPresetChangeSlot(_session.SelectedPreset.Value, _session.SelectedSlot.Value, id)
            )
            .IsDone;
        if (canEquip)
        {
            actions.Add(UiConst.ArmoryButtonEquip);
            screen.ActionsAddOrUpdate(
                UiConst.ArmoryButtonEquip,
                localization.GetTranslate("key_armory_buttonEquip"),
                TypeColor.Blue,
                HandleIntentEquip
            );
        }
        // FillUpgrade also draws the button and the shard progress, so it is skipped for skins and
        // its result decides whether the button stays in the list.
        if (definition.itemType != TypeItem.Skin && FillUpgrade(id))
            actions.Add(UiConst.ArmoryButtonUpgrade);
        // A button that stays is kept, because a click that follows at once would not count on a new one.
        screen.ActionsActualize(actions);
        screen.ActionsSetOrder(_definition.actionButtonsOrder);
        screen.ViewInfo.SetLockMessageText(meta.GetItemLocation(id));
        // The hint where to find an item is for one that is not owned and cannot be equipped; an
        // owned item that does not fit gets no hint.
        screen.ViewInfo.SetVisibleLockMessage(!canEquip && FindOwned(id) is null);
    }

    /// <summary>False if the item has no next level.</summary>
    bool FillUpgrade(string id)
    {
        var screen = _screen!;
        var hasNextLevel = meta.GetNextUpgrade(id, out _, out var price);
        screen.ViewInfo.SetBarVisible(hasNextLevel);
        if (!hasNextLevel)
            return false;

        // Asking the command itself keeps the colors in line with what a click will do. A shortage
        // does not remove the button: a click then ends in ReportShortage.
        var lacks = GetShortage(sharedLogic.CanExecuteCommand<CmdClientUpgradeItem>(new SharedArgsSimpleString(id)));
        var shards = meta.GetShardsBar(id);
        // If no shards are needed, the bar is full, which also avoids a division by zero.
        screen.ItemInfo.SetProgress($"{shards.X}/{shards.Y}", shards.Y > 0 ? shards.X / shards.Y : 1, !lacks.Shards);
        screen.ItemInfo.SetShardIcon(meta.GetShard(id, out var shard) ? shard.uiSmallSprite?.Value : null);
        screen.ActionsAddOrUpdate(
            UiConst.ArmoryButtonUpgrade,
            localization.GetTranslate("key_upgrade"),
            lacks.Coins ? TypeColor.Blue : TypeColor.Green,
            HandleIntentUpgrade,
            $"{price!.soft}",
            meta.GetItemDefinition(DefinitionConst.soft)?.uiSmallSprite?.Value
        );
        return true;
    }

    void ReportShortage(SlExecutionResult check)
    {
        var lacks = GetShortage(check);
        var text = lacks.Coins ? localization.GetTranslate("key_not_enought_coins") : "";
        if (lacks.Shards)
        {
            _screen!.Handle(new ComponentRequestDispatchEvent(GuiControllerViewInfo.Keys.ProgressAnimation));
            text += " " + localization.GetTranslate("key_not_enought_shards");
        }
        // A refusal for a reason other than missing resources leaves the text empty and shows no
        // toast.
        if (text.Length > 0)
            toast.ShowToastMessage(text);
    }
}
