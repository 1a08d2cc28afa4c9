/*
 * Drives a strip of loadout tabs and a list of item cells, both through one view model. Callers
 * add and select tabs by id, and put in the cells of a loadout themselves: SelectPreset does not
 * refill them. Each cell is an inner controller whose model also goes into Inventory, the list
 * from which the view builds its cells.
 */
namespace EngineCore.GuiSystem;

public class GuiModelSelectPresets : GuiModelShooterBase
{
    public GUIModelTabsContainer ModelTabsContainer { get; } = new();

    /// <summary>One model for each item cell.</summary>
    public NotifierList<ModelsComponentContainer> Inventory { get; } = [];
}

/// <summary>Tabs of loadouts above the items of one. It is empty, and invisible, until somebody fills it.</summary>
public class GuiControllerSelectPresets : GuiControllerShooterBase<GuiModelSelectPresets>
{
    [Inject]
    readonly IDefinitionHolder _definitionHolder = null!;

    [Inject]
    readonly ManagerLocalization _localization = null!;

    /// <summary>
    /// Holds the controllers of the models in Inventory, in the same order; the two must be filled
    /// and emptied together.
    /// </summary>
    readonly List<GuiControllersComponentContainer> _cells = [];

    public static class Keys
    {
        public const string Name = "name";
        public const string InventoryTexture = "inventoryTexture";
    }

    public GUIControllerTabsContainer PresetTabsContainer { get; private set; } = null!;

    public string SelectedPreset =>
        ViewModel.ModelTabsContainer.SelectedTab.Value?.ID.Value ?? throw new InvalidOperationException("No preset is selected.");

    public void AddPreset(string id, string name) => PresetTabsContainer.AddTab(id, name);

    public void SelectPreset(string id) => PresetTabsContainer.SelectTab(id);

    public void AddInventoryItem(ModelSlot slot)
    {
        // An unknown id leaves weapon null, and the cell then gets the text of key_preset_empty
        // and no picture, so the slot still takes up its place.
        _definitionHolder.TryGetTypedDefinition<DefinitionWeapon>(slot.content.Value, out var weapon);
        var cell = CreateInnerController<GuiControllersComponentContainer, ModelsComponentContainer>();
        cell.AddText(Keys.Name, _localization.GetTranslate(weapon?.nameKey ?? "key_preset_empty"));
        cell.AddPicture(Keys.InventoryTexture, weapon?.uiSmallSprite?.Value);
        _cells.Add(cell);
        ViewModel.Inventory.Add(cell.ViewModel);
    }

    public void ClearInventoryItems()
    {
        _cells.ForEach(RemoveInnerController);
        _cells.Clear();
        ViewModel.Inventory.Clear();
    }

    /// <summary>Replaces the tabs with an empty strip.</summary>
    public void InitPresetTabsContainer()
    {
        // The first call, from CustomInit, finds no strip. Later ones must empty and remove the
        // old controller first, because the new one is built on the same ModelTabsContainer.
        if (PresetTabsContainer is not null)
        {
            PresetTabsContainer.RemoveAll();
            RemoveInnerController(PresetTabsContainer);
        }
        PresetTabsContainer = CreateInnerController<GUIControllerTabsContainer, GUIModelTabsContainer>(ViewModel.ModelTabsContainer);
    }

    protected override void CustomInit() => InitPresetTabsContainer();
}
