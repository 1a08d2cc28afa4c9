/*
 * Mirrors the model's item list as inner views under Pivot. CustomInit subscribes to the list's
 * events and builds tiles for what it already holds; later additions and clears arrive through
 * those events. Template, or an override of GetTemplate, and Pivot must be set before then.
 */
namespace Game.Client;

/// <summary>Keeps one tile for each item of the model's list.</summary>
public class GuiViewInventory : GuiViewShooterBase<GuiModelInventory>
{
    readonly List<GuiViewInventoryItemBase> _views = [];

    public GuiViewInventoryItemBase Template { get; set; } = null!;
    public SceneObject Pivot { get; set; } = null!;

    protected int TileCount => _views.Count;

    /// <summary>
    /// Called once for each new tile, so a subclass can pick a template by item.
    /// </summary>
    protected virtual GuiViewInventoryItemBase GetTemplate(GuiModelInventoryItem item) => Template;

    protected override void CustomInit()
    {
        var items = ViewModel.Inventory;
        SubscribeAggregator.ListenEvent(items.OnAddItem, (_, args) => AddTiles([args.Value]));
        SubscribeAggregator.ListenEvent(items.OnAddRange, (_, args) => AddTiles(args.Value));
        SubscribeAggregator.ListenEvent(items.OnClear, (_, _) => RemoveTiles());
        // Items present before the subscription raise no event for this view, so they are added by
        // hand.
        AddTiles(items);
    }

    protected override void CustomUninit() => _views.Clear();

    void AddTiles(IEnumerable<GuiModelInventoryItem> items)
    {
        foreach (var item in items)
            _views.Add(CreateInnerView(GetTemplate(item), item, Pivot));
    }

    void RemoveTiles()
    {
        _views.ForEach(RemoveInnerView);
        _views.Clear();
    }
}
