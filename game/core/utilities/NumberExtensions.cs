using System.Globalization;

namespace EngineCore.Utils;

public static class IntExtensions
{
    const string SingleSpace = " ";

    static readonly NumberFormatInfo _prettyNumberFormat = new() { NumberGroupSeparator = SingleSpace };

    /// <summary>1 234 567</summary>
    public static string ToPrettyString(this int value) => ToPrettyString((long)value);

    /// <inheritdoc cref="ToPrettyString(int)"/>
    public static string ToPrettyString(this long value) => value.ToString("N0", _prettyNumberFormat);
}

public static class DateTimeExtensions
{
    /// <summary>Whole seconds since 1970 by the clock's face: a local time counts as if it were UTC.</summary>
    public static long ToUnixTimestamp(this DateTime dateTime) => (dateTime.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    public static DateTime FromUnixTimestamp(long seconds) => DateTime.UnixEpoch.AddTicks(seconds * TimeSpan.TicksPerSecond);

    public static DateTime AsUnixTime(this long seconds) => FromUnixTimestamp(seconds);
}

public static class Mask
{
    /// <summary>Whether every bit of the value is set in the mask.</summary>
    public static bool CheckContainsInMask(int mask, int value) => (mask | value) == mask;

    public static bool CheckContainsInMask(float mask, int value) => CheckContainsInMask((int)mask, value);

    public static int GetOrMask(int mask, int value) => mask | value;

    /// <summary>Masks that share the sign bit do not count as crossing.</summary>
    public static bool CheckMasksIntersection(int mask1, int mask2) => (mask1 & mask2) > 0;

    public static bool CheckMasksIntersection(uint mask1, uint mask2) => (mask1 & mask2) != 0;
}
