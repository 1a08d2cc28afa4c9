/*
 * Formats integers in space-separated groups of three digits, whatever the current culture; the
 * int overload widens to long.
 */
using System.Globalization;

namespace EngineCore.Utils;

public static class IntExtensions
{
    const string SingleSpace = " ";

    /// <summary>
    /// A new NumberFormatInfo has invariant settings, so only the separator differs: -1234567 gives
    /// -1 234 567.
    /// </summary>
    static readonly NumberFormatInfo _prettyNumberFormat = new() { NumberGroupSeparator = SingleSpace };

    /// <summary>Formats with grouped digits, as 1 234 567.</summary>
    public static string ToPrettyString(this int value) => ToPrettyString((long)value);

    /// <inheritdoc cref="ToPrettyString(int)"/>
    public static string ToPrettyString(this long value) => value.ToString("N0", _prettyNumberFormat);
}
