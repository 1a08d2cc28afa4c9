/*
 * Decides which item ids a tab of an item list lets through: one filter accepts the ids named in
 * an armory definition, the other accepts everything.
 */
namespace Game.GuiSystem.UI;

/// <summary>A tab of an item list.</summary>
public interface IFilter
{
    string Id { get; }
    Sprite? Sprite { get; }

    /// <summary>Already translated.</summary>
    string ViewName { get; }

    bool CheckItem(string definitionId);
}

public class FilterByItemList(DefinitionArmory.ItemFilter defFilter, string localizeViewName) : IFilter
{
    public string Id => defFilter.filterId;
    public Sprite? Sprite => defFilter.icon?.Value;
    public string ViewName => localizeViewName;

    /// <summary>
    /// Scans the list for an exact id match, so an empty list lets nothing through.
    /// </summary>
    public bool CheckItem(string definitionId) => defFilter.itemList.Exists(item => item.definitionId == definitionId);
}

public record FilterByAllItems(string Id, Sprite? Sprite, string ViewName) : IFilter
{
    public bool CheckItem(string definitionId) => true;
}
