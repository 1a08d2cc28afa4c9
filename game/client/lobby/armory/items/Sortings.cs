/*
 * Compares item tiles for the sortings of an item list, which a SortingTab wraps with its tab's
 * data.
 */
using Engine;

namespace Game.GuiSystem.UI;

public interface IItemSorting : IComparer<GuiModelSlotItem>;

/// <summary>In ascending order, owned items come last.</summary>
public class SortingByAvailable : IItemSorting
{
    /// <summary>
    /// False compares below true; null arguments throw.
    /// </summary>
    public int Compare(GuiModelSlotItem? x, GuiModelSlotItem? y) => x!.IsOpened.Value.CompareTo(y!.IsOpened.Value);
}

public record SortingTab(IItemSorting Sorting, Sprite? Sprite, string ViewName, string Id) : IComparer<GuiModelSlotItem>
{
    public int Compare(GuiModelSlotItem? x, GuiModelSlotItem? y) => Sorting.Compare(x, y);
}
