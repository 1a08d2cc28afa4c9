/*
 * Small helpers for dictionaries and sequences: calling an action for each pair, reading with a
 * fallback, and joining items into text.
 */
using System.Diagnostics.CodeAnalysis;

namespace EngineCore.Utils;

public static class DictionaryExtensions
{
    public static void ForEach<TKey, TValue>(this IDictionary<TKey, TValue> items, Action<TKey, TValue> action)
    {
        foreach (var (key, value) in items)
            action(key, value);
    }

    /// <summary>
    /// A missing key and a stored default look alike to the caller: for int values both give 0, not
    /// null.
    /// </summary>
    public static TValue? GetValue<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key) =>
        dictionary.TryGetValue(key, out var value) ? value : default;

    /// <summary>[('a', '1'), ('b', '2')]</summary>
    public static string ToPrettyString<TKey, TValue>(this IDictionary<TKey, TValue> dictionary) =>
        $"[{string.Join(", ", dictionary.Select(pair => $"('{pair.Key}', '{pair.Value}')"))}]";
}

public static class EnumerableExtensions
{
    /// <summary>[1,2,3]</summary>
    [return: NotNullIfNotNull(nameof(source))]
    public static string? ShowAsString<T>(this IEnumerable<T>? source) => source.ShowAsString(",", "[", "]");

    /// <summary>
    /// Null stays null, while an empty sequence still gets its ends: with "[" and "]" it gives
    /// "[]".
    /// </summary>
    [return: NotNullIfNotNull(nameof(source))]
    public static string? ShowAsString<T>(this IEnumerable<T>? source, string sep, string? bgn = null, string? end = null) =>
        source is null ? null : $"{bgn}{string.Join(sep, source)}{end}";
}
