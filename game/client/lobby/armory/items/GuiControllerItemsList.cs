/*
 * Connects the item tiles and the two tab strips to their owner. Tiles enter and leave through the
 * Items methods, which keep the model's list and the click subscriptions in step, so Values should
 * not be changed elsewhere. Clicks come back as intents that carry only an id; the strips do not
 * filter or sort by themselves, and the owner answers with a new set of tiles.
 */
using Client;

namespace Game.GuiSystem.UI;

/// <summary>A page of item tiles under a strip of filters and a strip of sortings. Its owner fills all three.</summary>
public class GuiControllerItemsList : GuiControllerShooterBase<GuiModelItemsList>
{
    public GameEvent<GameEventArgs> IntentGoToBack { get; } = new();
    public GameEvent<GameEventSimpleArg<string>> IntentItemSelect { get; } = new();
    public GameEvent<GameEventSimpleArg<string>> IntentFilterSelect { get; } = new();
    public GameEvent<GameEventSimpleArg<string>> IntentSortingSelect { get; } = new();

    public GUIControllerImagedTabs Filters { get; private set; } = null!;
    public GUIControllerImagedTabs Sortings { get; private set; } = null!;

    /// <summary>Appends the tiles.</summary>
    public void ItemsSet(List<GuiModelSlotItem> items)
    {
        // Nothing is cleared here, so a caller who wants to replace the tiles calls ItemsClear
        // first.
        foreach (var item in items)
            SubscribeAggregator.ListenEvent(item.ViewOnSelect, HandleSelect);
        ViewModel.Values.AddRange(items);
    }

    public void ItemAdd(GuiModelSlotItem item)
    {
        ViewModel.Values.Add(item);
        SubscribeAggregator.ListenEvent(item.ViewOnSelect, HandleSelect);
    }

    public void ItemRemove(GuiModelSlotItem item)
    {
        ViewModel.Values.Remove(item);
        SubscribeAggregator.UnsubscribeEvent(item.ViewOnSelect, HandleSelect);
    }

    public void ItemsClear()
    {
        // Must run before the list is emptied, because it finds the tiles there. Owners may show
        // the same model again, and a subscription left behind would then report one click twice.
        foreach (var item in ViewModel.Values)
            SubscribeAggregator.UnsubscribeEvent(item.ViewOnSelect, HandleSelect);
        ViewModel.Values.Clear();
    }

    protected override void CustomInit()
    {
        var topPanel = CreateInnerController<GuiControllerTopPanel, GuiModelTopPanel>(ViewModel.ModelTopPanel);
        topPanel.BackButtonShow(true);
        SubscribeAggregator.Redispatch(topPanel.IntentGoToBack, IntentGoToBack);
        Filters = CreateStrip(ViewModel.ModelFilters, IntentFilterSelect);
        Sortings = CreateStrip(ViewModel.ModelSortings, IntentSortingSelect);
    }

    GUIControllerImagedTabs CreateStrip(GUIModelTabsContainer model, GameEvent<GameEventSimpleArg<string>> intent)
    {
        var strip = CreateInnerController<GUIControllerImagedTabs, GUIModelTabsContainer>(model);
        // Turns the clicked tab into its id. The selected tab is not changed here.
        SubscribeAggregator.ListenEvent(strip.OnTabClick, (_, args) => intent.Dispatch(this, new(args.Model.ID.Value)));
        return strip;
    }

    void HandleSelect(object sender, GameEventSimpleArg<GuiModelSlotItem> args) => IntentItemSelect.Dispatch(this, new(args.value.ItemId));
}
