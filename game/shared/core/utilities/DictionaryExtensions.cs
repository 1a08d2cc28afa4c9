/*
 * Helpers that run an action on each pair of a dictionary, look up a key without throwing, and
 * format the pairs as text.
 */
namespace EngineCore.Utils;

public static class DictionaryExtensions
{
    public static void ForEach<TKey, TValue>(this IDictionary<TKey, TValue> items, Action<TKey, TValue> action)
    {
        foreach (var (key, value) in items)
            action(key, value);
    }

    /// <summary>
    /// A missing key gives the default, so for int values it looks the same as a stored 0.
    /// </summary>
    public static TValue? GetValue<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key) =>
        dictionary.TryGetValue(key, out var value) ? value : default;

    /// <summary>Formats as [('a', '1'), ('b', '2')].</summary>
    public static string ToPrettyString<TKey, TValue>(this IDictionary<TKey, TValue> dictionary) =>
        $"[{string.Join(", ", dictionary.Select(pair => $"('{pair.Key}', '{pair.Value}')"))}]";
}
