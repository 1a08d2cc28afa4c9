/*
 * Runs the item selection page from opening to closing. OpenItemList opens the screen, forwards
 * its back and select intents, adds the tabs and builds one tile per item id; Show then fills the
 * page. A click on a filter or sorting calls Show again with the new choice and the remembered
 * other one. The tiles are built once per opening and reused, so ownership and level are those at
 * the time of opening.
 */
namespace Game.GuiSystem.UI;

/// <summary>Lets the player pick one of some items from a filtered and sorted list. What follows is up to its owner.</summary>
public class LogicControllerItemSelector(
    IModelPlayerState modelPlayerState,
    IDefinitionHolder definitionHolder,
    ManagerLocalization localization,
    GUIManager guiManager
) : LogicControllerBase
{
    readonly OwnedDialog<GuiControllerItemsList> _screen = new();
    List<GuiModelSlotItem> _viewItems = [];
    IFilter _currentFilter = null!;
    SortingTab _currentSorting = null!;

    public GameEvent<GameEventArgs> IntentBack { get; } = new();
    public GameEvent<GameEventSimpleArg<string>> IntentSelect { get; } = new();

    /// <summary>Needs at least one filter and one sorting; the first of each is selected.</summary>
    public void OpenItemList(List<string> itemsDefinitionId, List<IFilter> filters, List<SortingTab> sortings)
    {
        var screen = _screen.Open(guiManager, GUIMap.ItemList, ShowDialogOptions.DefaultDialogOption);
        _screen.Subscriptions.Redispatch(screen.IntentGoToBack, IntentBack);
        _screen.Subscriptions.Redispatch(screen.IntentItemSelect, IntentSelect);
        // The id comes from a tab made from this same list, so First finds it; with duplicate ids
        // the earliest wins.
        _screen.Subscriptions.ListenEvent(
            screen.IntentFilterSelect,
            (_, args) => Show(filters.First(tab => tab.Id == args.value), _currentSorting)
        );
        _screen.Subscriptions.ListenEvent(
            screen.IntentSortingSelect,
            (_, args) => Show(_currentFilter, sortings.First(tab => tab.Id == args.value))
        );

        foreach (var filter in filters)
            screen.Filters.AddImagedTab(filter.Id, filter.ViewName, filter.Sprite);
        foreach (var sorting in sortings)
            screen.Sortings.AddImagedTab(sorting.Id, sorting.ViewName, sorting.Sprite);
        _viewItems = itemsDefinitionId.ConvertAll(CreateTile);
        // Comes last, because it selects tabs and reads tiles that must exist by then.
        Show(filters[0], sortings[0]);
    }

    public void Close() => _screen.Close();

    protected override void CustomUninit() => Close();

    GuiModelSlotItem CreateTile(string id)
    {
        // Throws if the id belongs to a definition that is not an item.
        var definition = (DefinitionItem)definitionHolder[id];
        var isOwned = modelPlayerState.PlayerState.GetLevel(id, out var level);
        return new(id)
        {
            IsOpened = { Value = isOwned },
            OpenRules = { Value = "open rules text" },
            Icon = { Value = definition.uiSmallSprite?.Value },
            Name = { Value = localization.GetTranslate(definition.nameKey) },
            Level = { Value = $"{level}" },
        };
    }

    void Show(IFilter filter, SortingTab sorting)
    {
        _currentFilter = filter;
        _currentSorting = sorting;
        var screen = _screen.Current!;
        screen.Filters.SelectTab(filter.Id);
        screen.Sortings.SelectTab(sorting.Id);
        screen.ItemsClear();
        // The descending order puts owned items first under SortingByAvailable, and ties keep the
        // order of the given ids: locked a, owned b, locked c becomes b, a, c.
        screen.ItemsSet([.. _viewItems.Where(tile => filter.CheckItem(tile.ItemId)).OrderDescending(sorting)]);
    }
}
