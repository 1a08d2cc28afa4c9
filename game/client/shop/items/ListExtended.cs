/*
 * Brings a list in line with a second one in place and returns what was removed and added, so a
 * caller can react to the differences alone.
 */
namespace Game.Client;

public record ActualizeArgs<T>(List<T> Removed, List<T> Added);

public static class ListExtended
{
    /// <summary>Removes what the actual list lacks and appends what it has in addition.</summary>
    public static ActualizeArgs<T> Actualize<T>(this List<T> list, List<T> actualList, bool sortByActual)
    {
        // With list [a, b] and actual list [b, c], removed is [a], added is [c] and the list ends
        // as [b, c].
        var removed = list.FindAll(item => !actualList.Contains(item));
        var added = actualList.FindAll(item => !list.Contains(item));
        list.RemoveAll(removed.Contains);
        list.AddRange(added);
        if (sortByActual)
            list.Sort((x, y) => GetPlace(x).CompareTo(GetPlace(y)));
        return new(removed, added);

        // Nulls sort first at -1; equal items share the index of their first match.
        int GetPlace(T item) => item is null ? -1 : actualList.IndexOf(item);
    }
}
