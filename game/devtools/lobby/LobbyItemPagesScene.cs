/*
 * Starts the item list and the test armory directly on the stage, without the hub, and wires by
 * hand what they need. OpenList starts the selector and subscribes to its intents; a tapped item
 * leads through IntentSelect to OpenPage, which creates a dialog and fills it from the definition
 * and ManagerMetaV2. After both are closed, F5 opens and closes the armory, and in between
 * SelectButton brings its upgrade button to the front and marks it.
 */
using Game.Client;
using Game.GuiSystem.UI;
using GuiControllerItemInfo = Game.GuiSystem.UI.GuiControllerItemInfo;

namespace Game.DevTools;

/// <summary>What normal play never opens: the items list, the page about an item, the armory on F5, and a selected and marked button.</summary>
[SceneGroup(SceneGroup.Lobby)]
sealed class LobbyItemPagesScene : StagedLobbyScene
{
    /// <summary>
    /// The select request and the mark request both address the button by this joined name, so they
    /// have to share it.
    /// </summary>
    const string UpgradeSelection = UiConst.ArmoryButtonUpgrade + "_" + UiConst.ComponentSelect;

    LogicControllerItemSelector _selector = null!;

    DefinitionArmory Armory => (DefinitionArmory)Stage.Definitions[DefinitionConst.definitionArmory];

    protected override void BuildSteps()
    {
        OpenList();
        // The index counts from zero, so below 4 means that the picture's parent is among the
        // first four entries.
        Check("Owned items come first", () => Stage.Gui.FindPicture("items/defSkin1")!.Transform.Parent!.SiblingIndex < 4);
        Step("Scroll the list", () => Stage.Gui.Drag(Stage.Translate("key_weapon_hawk"), 200), 1.5f);
        Tap("key_armory_filterSniper");
        Check("It is filtered", () => IsSeen("key_weapon_hawk") && !IsSeen("key_weapon_separator"));
        Tap("key_weapon_hawk");
        Check("The page describes it", () => IsSeen("key_weapon_hawk_description"));
        TapPicture("Go back", "lobby/back");
        TapPicture("Close the list", "lobby/back");
        Check("Nothing is left", () => !IsSeen("key_items"));

        // No hub has run in this scene to choose a preset, so one is put into the session before
        // the armory starts.
        Stage.Get<ModelMetaSession>().ArmorySession.SelectedPreset.Value = DefinitionConst.defaultPreset;
        Stage.Start<LogicControllerTestArmory>();
        KeyStep("Press F5", Key.F5, 0.4f);
        Check("The armory is open", () => IsSeen("key_lobby_armory"));
        Step("Select and mark its button", SelectButton, 0.4f);
        Check("The button is in front", () => World.Find("ActionButton")!.GetAbove<GuiViewContextSelections>() is not null);
        Check("It is marked", () => Stage.Get<ManagerContextMarker>().IsMarked(World.Find("ActionButton")!.Transform));
        Step("Remove the marker", () => World.Find<GuiViewContextMarker>()!.Object.Destroy());
        KeyStep("Press F5", Key.F5, 0.4f);
        Check("The armory is closed", () => !IsSeen("key_upgrade"));
    }

    void SelectButton()
    {
        Stage.Gui.GuiManager.BroadcastRequest(new ComponentRequestSelectObject(UpgradeSelection, true));
        Stage.Gui.GuiManager.BroadcastRequest(new ComponentRequestMarkObject().SetContent(UpgradeSelection, true, false));
        Stage.Gui.GuiManager.BroadcastRequest(
            new ComponentRequestSetText(UiConst.ContextSelectionText, Stage.Translate("key_item_shard_description"))
        );
        // The button is found by its object's name and the result is not tested for null, so the
        // armory must be open when this step runs.
        GuiViewContextMarker.AddOver(World.Find("ActionButton")!.Rectangle);
    }

    void OpenList()
    {
        _selector = Stage.Start<LogicControllerItemSelector>();
        _selector.IntentBack.AddSubscription((_, _) => _selector.Close());
        _selector.IntentSelect.AddSubscription((_, args) => OpenPage((DefinitionItem)Stage.Definitions[args.value]));
        // An item may stand in several filters, so Distinct leaves one entry for each id. The
        // first filter is skipped because the tab “all” takes its place: filters A, B and C give
        // the tabs all, B and C.
        _selector.OpenItemList(
            [.. Armory.filters.SelectMany(filter => filter.itemList, (_, item) => item.definitionId).Distinct()],
            [
                new FilterByAllItems("all", Load("lobby/filterAll"), Stage.Translate("key_armory_filterAll")),
                .. Armory.filters.Skip(1).Select(filter => new FilterByItemList(filter, Stage.Translate(filter.titleKey))),
            ],
            Armory.sortings.ConvertAll(sorting => new SortingTab(
                sorting.comparer,
                sorting.icon?.Value,
                Stage.Translate(sorting.comparerName),
                sorting.comparerId
            ))
        );
    }

    /// <summary>
    /// Makes a new page for each selected item and pushes the values into it once. A level or shard
    /// count that changes while the page is open is not followed; the item has to be opened again.
    /// </summary>
    void OpenPage(DefinitionItem item)
    {
        var page = Stage.Gui.GuiManager.CreateDialog<GuiControllerItemInfo>(
            GuiViewItemInfo.Template,
            ShowDialogOptions.DefaultDialogOption
        );
        var meta = Stage.Get<ManagerMetaV2>();
        page.IntentGoToBack.AddSubscription((_, _) => page.Close());
        page.SetTitle(Stage.Translate(item.nameKey));
        page.SetTmpSprite(item.uiSmallSprite?.Value);
        page.SetLevel($"{Stage.Translate("key_level_short")} {meta.GetLevel(item.DefinitionId)}");
        page.SetIsOpened(meta.TryGetInventoryItem(item.DefinitionId, out _));
        page.SetUpgradeAvailable(meta.IsCanUpgrade(item.DefinitionId));
        page.SetOpenRules(meta.GetItemLocation(item.DefinitionId));
        page.SetInfo([
            new(TypeInfoField.SimpleText, value: Stage.Translate(item.descriptionKey)),
            new(TypeInfoField.ParamInfo, Stage.Translate("key_Power"), $"{item.ItemVal}", Load("lobby/power")),
            new(
                TypeInfoField.ParamInfo,
                Stage.Translate("key_item_shards"),
                $"{meta.GetShardsBar(item.DefinitionId).X}",
                Armory.iconShard?.Value
            ),
        ]);
    }

    /// <summary>
    /// Puts the folder before the name, so “lobby/power” is loaded from “pictures/lobby/power”. A
    /// null result is passed on to the caller.
    /// </summary>
    Sprite? Load(string picture) => World.Resources.Load<Sprite>("pictures/" + picture);
}
