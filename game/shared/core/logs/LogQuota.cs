using Engine;

namespace Core.Logging;

/// <summary>
/// Keeps one source, such as a client of a server, from filling the log. Its first warning or failure is written at once. Those of the next
/// five seconds are counted and become one record. Its details run out if it causes them faster than players do, and are counted too.
/// </summary>
public sealed class LogQuota(string source, Clock clock)
{
    const double IntervalSeconds = 5;

    /// <summary>A source can put texts of its own choice into a record.</summary>
    const int MaxLength = 600;
    const double MaxDetails = 40;
    const double DetailsPerSecond = 0.25;

    [ThreadStatic]
    static LogQuota? _current;

    double _details = MaxDetails;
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

    public static string Shorten(string message) => message.Length > MaxLength ? $"{message.AsSpan(0, MaxLength)}…" : message;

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
        _details = Math.Min(MaxDetails, _details + (clock.Now - _detailTime) * DetailsPerSecond);
        _detailTime = clock.Now;
        if (_details < 1)
        {
            _detailsLeftOut++;
            return false;
        }
        _details--;
        return true;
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
