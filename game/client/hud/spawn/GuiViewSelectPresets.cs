/*
 * Mirrors the selector's model on screen: a tab strip, and one templated cell in the grid for each
 * entry of Inventory. Cells are only appended or cleared as a whole, since just those two list
 * events are followed.
 */
namespace EngineCore.GuiSystem;

public class GuiViewSelectPresets : GuiViewShooterBase<GuiModelSelectPresets>
{
    readonly List<GuiComponentedView> _cells = [];

    public SceneObject InventoryGrid { get; set; } = null!;
    public GUIViewTabsContainer PresetTabs { get; set; } = null!;

    protected override void CustomInit()
    {
        AddInnerView(PresetTabs, ViewModel.ModelTabsContainer);
        SubscribeAggregator.ListenEvent(ViewModel.Inventory.OnAddItem, (_, args) => AddCell(args.Value));
        SubscribeAggregator.ListenEvent(ViewModel.Inventory.OnClear, (_, _) => RemoveCells());
        // Entries added before this view existed raised no event that it could hear, so they get
        // their cells here.
        ViewModel.Inventory.ForEach(AddCell);
    }

    protected override void CustomUninit() => _cells.Clear();

    void AddCell(ModelsComponentContainer model) =>
        _cells.Add(CreateInnerView<GuiComponentedView, ModelsComponentContainer>(GUIMap.ViewInventoryItem1, model, InventoryGrid));

    void RemoveCells()
    {
        _cells.ForEach(RemoveInnerView);
        _cells.Clear();
    }
}
