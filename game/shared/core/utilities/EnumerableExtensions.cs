/*
 * Joins the items of a sequence into one string; a null sequence gives null, while an empty one
 * gives only the brackets, as [].
 */
using System.Diagnostics.CodeAnalysis;

namespace EngineCore.Utils;

public static class EnumerableExtensions
{
    /// <summary>Formats as [1,2,3].</summary>
    [return: NotNullIfNotNull(nameof(source))]
    public static string? ShowAsString<T>(this IEnumerable<T>? source) => source.ShowAsString(",", "[", "]");

    /// <summary>
    /// Null bgn and end add nothing: 1 and 2 with "-" give 1-2.
    /// </summary>
    [return: NotNullIfNotNull(nameof(source))]
    public static string? ShowAsString<T>(this IEnumerable<T>? source, string sep, string? bgn = null, string? end = null) =>
        source is null ? null : $"{bgn}{string.Join(sep, source)}{end}";
}
