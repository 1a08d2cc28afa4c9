/*
 * Describes a sorting's tab and compares tiles by delegating to that sorting.
 */
namespace Game.GuiSystem.UI;

public record SortingTab(IItemSorting Sorting, Sprite? Sprite, string ViewName, string Id) : IComparer<GuiModelSlotItem>
{
    public int Compare(GuiModelSlotItem? x, GuiModelSlotItem? y) => Sorting.Compare(x, y);
}
