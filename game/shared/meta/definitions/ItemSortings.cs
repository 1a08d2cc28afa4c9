namespace ApplicationSystems.DataModels;

/// <summary>What a sorting may know about the tile of an item.</summary>
public interface ISortedItem
{
    bool IsOwned { get; }
}

public interface IItemSorting : IComparer<ISortedItem>;

/// <summary>In ascending order, owned items come last.</summary>
public class SortingByAvailable : IItemSorting
{
    public int Compare(ISortedItem? x, ISortedItem? y) => x!.IsOwned.CompareTo(y!.IsOwned);
}
