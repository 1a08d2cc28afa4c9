/*
 * Helpers for trimming, blank tests, comparison without case and display text. ContainsIgnoreCase,
 * EqualsIgnoreCase and RemoveColorTags need a non-null string; the other methods accept null.
 */
using System.Text.RegularExpressions;

namespace EngineCore.Utils;

public static partial class StringExtensions
{
    /// <summary>
    /// Removes the prefix once at most: "aab" without "a" is "ab".
    /// </summary>
    public static string? TrimStart(this string? str, string prefix, StringComparison comparison = StringComparison.InvariantCulture) =>
        !string.IsNullOrEmpty(str) && str.StartsWith(prefix, comparison) ? str[prefix.Length..] : str;

    public static string? TrimEnd(this string? str, string suffix, StringComparison comparison = StringComparison.InvariantCulture) =>
        !string.IsNullOrEmpty(str) && str.EndsWith(suffix, comparison) ? str[..^suffix.Length] : str;

    public static bool IsNotEmpty(this string? str) => !string.IsNullOrEmpty(str);

    public static bool IsBlank(this string? str) => string.IsNullOrWhiteSpace(str);

    public static bool IsNotBlank(this string? str) => !string.IsNullOrWhiteSpace(str);

    public static bool ContainsIgnoreCase(this string a, string b) => a.Contains(b, StringComparison.OrdinalIgnoreCase);

    public static bool EqualsIgnoreCase(this string a, string b) => a.Equals(b, StringComparison.InvariantCultureIgnoreCase);

    /// <summary>playerName becomes Player Name.</summary>
    public static string? SplitCamelCase(this string? s) =>
        string.IsNullOrEmpty(s) ? s : NewWord.Replace(char.ToUpperInvariant(s[0]) + s[1..], " $1").Trim();

    public static string RemoveColorTags(this string text) => ColorTag.Replace(text, "");

    /// <summary>
    /// Matches opening and closing tags, so &lt;color=red&gt;Hi&lt;/color&gt; leaves Hi. Case
    /// counts: &lt;COLOR&gt; stays.
    /// </summary>
    [GeneratedRegex("</?color[^>]*>")]
    static partial Regex ColorTag { get; }

    /// <summary>
    /// The capital must follow a lower-case letter, so myHTTPCall becomes My HTTPCall. The
    /// lookbehind leaves that letter out of the match, and so it is kept.
    /// </summary>
    [GeneratedRegex("(?<=[a-z])([A-Z])")]
    static partial Regex NewWord { get; }
}
