namespace Game.Client;

public interface IShopItemsComparer : IComparer<string>;

/// <summary>Orders tiles and tabs as the shop's tree lists them. Unknown ids come first, empty ones last.</summary>
public class StringListComparer : IShopItemsComparer
{
    readonly List<string> _orderList = [];

    public StringListComparer(IShopNode root) => root.GetItemsOrder(_orderList);

    public int Compare(string? x, string? y) => GetPlace(x).CompareTo(GetPlace(y));

    /// <summary>An id takes the place of the first entry that contains it.</summary>
    int GetPlace(string? id) => string.IsNullOrEmpty(id) ? int.MaxValue : _orderList.FindIndex(entry => entry.Contains(id));
}
