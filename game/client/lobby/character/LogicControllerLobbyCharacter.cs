/*
 * Runs the soldier screen of the hub. CustomInit starts the 3D character, opens the dialog, joins
 * the two through the render texture and the drag event, and builds the slot row. A touched slot
 * goes from its LogicControllerPresetSlot to HandleSelectedSlot, which stores it in the armory
 * session and then raises IntentPresetSlotSelect. FillPresetSlotBar can run again, but a preset
 * with slots needs the dialog to be open.
 */
namespace Game.Client;

/// <summary>Shows the player's soldier beside the hub, with a row of the selected preset's slots.</summary>
public class LogicControllerLobbyCharacter(
    ManagerPresets managerPresets,
    IModelArmorySession modelArmory,
    IDefinitionHolder definitionHolder,
    IGuiManager guiManager,
    IManagerLogicController controllers
) : LogicControllerBase
{
    readonly ModelArmorySession _session = modelArmory.ArmorySession;
    readonly List<LogicControllerPresetSlot> _presetSlots = [];
    GuiControllerCharacterScreen? _viewController;

    /// <summary>The player touched the slot with this id, or the item in it.</summary>
    public GameEvent<GameEventSimpleArg<ushort>> IntentPresetSlotSelect { get; } = new();

    /// <summary>Rebuilds the slot row for the selected preset.</summary>
    public void FillPresetSlotBar()
    {
        // Slot views are keyed by slot id and are removed when their controller is uninitialised.
        // The old controllers must go before new ones claim the same ids.
        _presetSlots.ForEach(ControllerAggregator.RemoveInnerController);
        _presetSlots.Clear();
        // A selected id that matches no preset gives an empty row.
        foreach (var slot in managerPresets.GetActualPresets().Find(preset => preset.id == _session.SelectedPreset.Value)?.slots ?? [])
        {
            var controller = ControllerAggregator.CreateInnerController<LogicControllerPresetSlot>(controllers);
            // Setup has to precede Initialize, which already uses the slot and the view creator.
            controller.Setup(slot, _viewController!.PresetSlots);
            controller.SubscribeAggregator.ListenEvent(controller.IntentSelectSlot, HandleSelectedSlot);
            controller.Initialize();
            _presetSlots.Add(controller);
        }
    }

    protected override void CustomInit()
    {
        var characterView = ControllerAggregator.CreateInnerController<LogicControllerPresetCharacterView>(controllers);
        // Creates Character3d, whose render texture is read below.
        characterView.Initialize();
        _viewController = guiManager.CreateDialog<GuiControllerCharacterScreen>(
            GUIMap.ViewCharacterScreen,
            ShowDialogOptions.DefaultScreenOption
        );
        SubscribeAggregator.ListenEvent(_viewController.IntentCharacterRotate, (_, args) => characterView.DoRotate(args.value));
        _viewController.SetRenderTexture(characterView.Character3d.RenderTexture);

        // An empty text means that nothing has been chosen yet; a choice already in the session is
        // kept.
        if (_session.SelectedFilter.Value.Length == 0)
            _session.SelectedFilter.Value = ((DefinitionArmory)definitionHolder[DefinitionConst.definitionArmory]).defaultFilter;
        // Needs at least one preset, as the first one becomes the default.
        if (_session.SelectedPreset.Value.Length == 0)
            _session.SelectedPreset.Value = managerPresets.GetActualPresets()[0].id;
        FillPresetSlotBar();
    }

    protected override void CustomUninit()
    {
        _presetSlots.Clear();
        _viewController?.Close();
        _viewController = null;
    }

    void HandleSelectedSlot(object sender, GameEventSimpleArg<string> args)
    {
        // The text is the slot's id, so "2" becomes 2. It is stored before the dispatch, so that
        // listeners find the new slot in the session.
        _session.SelectedSlot.Value = ushort.Parse(args.value);
        IntentPresetSlotSelect.Dispatch(this, new(_session.SelectedSlot.Value));
    }
}
