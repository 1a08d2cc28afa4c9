/*
 * Holds the state of the item list page and of its tiles. A tile keeps its item id for life, while
 * its other values are properties that the view follows and that sortings may read.
 */
using Client;

namespace Game.GuiSystem.UI;

public class GuiModelItemsList : GuiModelShooterBase
{
    public GuiModelTopPanel ModelTopPanel { get; } = new();
    public GUIModelTabsContainer ModelFilters { get; } = new();
    public GUIModelTabsContainer ModelSortings { get; } = new();

    /// <summary>The tiles in display order.</summary>
    public NotifierList<GuiModelSlotItem> Values { get; } = [];
}

public class GuiModelSlotItem(string itemId) : GuiModelShooterBase, ISortedItem
{
    public string ItemId => itemId;
    /// <summary>
    /// Reads IsOpened on each call, so a sorting that uses ISortedItem sees a change of ownership
    /// at the next sort.
    /// </summary>
    bool ISortedItem.IsOwned => IsOpened.Value;
    public GameEvent<GameEventSimpleArg<GuiModelSlotItem>> ViewOnSelect { get; } = new();

    /// <summary>True if the player owns the item.</summary>
    public NotifierProperty<bool> IsOpened { get; } = new();
    public NotifierProperty<Sprite?> Icon { get; } = new();
    public NotifierProperty<string> Name { get; } = new(value: "");
    public NotifierProperty<string> Level { get; } = new(value: "");
    public NotifierProperty<string> RatingLevel { get; } = new(value: "");
    public NotifierProperty<string> OpenRules { get; } = new(value: "");
}
