namespace EngineCore.Utils;

public static class DateTimeExtensions
{
    /// <summary>Whole seconds since 1970, ignoring the time zone: a local time is treated as UTC.</summary>
    public static long ToUnixTimestamp(this DateTime dateTime) => (dateTime.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    public static DateTime FromUnixTimestamp(long seconds) => DateTime.UnixEpoch.AddTicks(seconds * TimeSpan.TicksPerSecond);

    public static DateTime AsUnixTime(this long seconds) => FromUnixTimestamp(seconds);
}
