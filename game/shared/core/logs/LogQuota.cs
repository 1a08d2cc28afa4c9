using Engine;

namespace Core.Logging;

/// <summary>
/// Keeps one source, such as a client of a server, from filling the log. Its first warning or failure is written at once. Those of the next
/// five seconds are counted and become one record. Details are also only counted while they come faster than any player causes them.
/// </summary>
public sealed class LogQuota(string source, Clock clock)
{
    const double IntervalSeconds = 5;

    const int MaxLength = 300;

    /// <summary>Enough for a stack trace.</summary>
    const int MaxFailureLength = 2000;

    /// <summary>A login makes about 12, and each command two.</summary>
    const double MaxDetails = 15;
    const double DetailsPerSecond = 2;

    [ThreadStatic]
    static LogQuota? _current;

    double _recentDetails;
    double _detailTime;
    double _intervalEnd;
    int _warningsLeftOut;
    int _detailsLeftOut;
    string _last = "";

    /// <summary>The quota against which the records of this thread count at present.</summary>
    public static LogQuota? Current => _current;

    /// <summary>Until the result is disposed, this thread's records count against the quota. With null they are all written.</summary>
    public static Scope Enter(LogQuota? quota)
    {
        var scope = new Scope(_current);
        _current = quota;
        return scope;
    }

    /// <summary>For a record of the level that may hold a text of the source's own choice.</summary>
    public static string Shorten(string message, LogLevel level = LogLevel.Warning)
    {
        var length = level < LogLevel.Error ? MaxLength : MaxFailureLength;
        return message.Length > length ? $"{message.AsSpan(0, length)}…" : message;
    }

    /// <summary>False if the record must not be written.</summary>
    public bool Admits(int logLevel, string message) => logLevel < (int)LogLevel.Warning ? AdmitsDetail() : AdmitsWarning(message);

    /// <summary>Writes how many records were left out, if it is time for that or if the source has ended.</summary>
    public void WriteSummary(bool isEnd = false)
    {
        var isDue = _warningsLeftOut > 0 && clock.Now >= _intervalEnd;
        if (!isDue && !(isEnd && _warningsLeftOut + _detailsLeftOut > 0))
            return;
        var last = _warningsLeftOut > 0 ? $" The last warning: {Shorten(_last)}" : "";
        LogLogger.Log(
            _warningsLeftOut > 0 ? LogLevel.Warning : LogLevel.Info,
            $"{source}: {_warningsLeftOut} more warnings and {_detailsLeftOut} details.{last}"
        );
        _intervalEnd = clock.Now + IntervalSeconds;
        _warningsLeftOut = 0;
        _detailsLeftOut = 0;
        _last = "";
    }

    bool AdmitsDetail()
    {
        var faded = Math.Max(0, _recentDetails - (clock.Now - _detailTime) * DetailsPerSecond);
        _detailTime = clock.Now;
        // Those left out count too, so that nothing of a lasting flood is written after its beginning.
        _recentDetails = Math.Min(faded, MaxDetails) + 1;
        if (_recentDetails <= MaxDetails)
            return true;
        _detailsLeftOut++;
        return false;
    }

    bool AdmitsWarning(string message)
    {
        if (clock.Now >= _intervalEnd && _warningsLeftOut == 0)
        {
            _intervalEnd = clock.Now + IntervalSeconds;
            return true;
        }
        _warningsLeftOut++;
        _last = message;
        return false;
    }

    public readonly struct Scope(LogQuota? outer) : IDisposable
    {
        public void Dispose() => _current = outer;
    }
}
