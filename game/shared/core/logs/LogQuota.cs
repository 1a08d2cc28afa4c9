using Engine;

namespace Core.Logging;

/// <summary>
/// Keeps one source, such as a client of a server, from filling the log. Its first warning or failure is written at once. Those of the next
/// five seconds are counted, and then written as one record. Its debug and information records are dropped while it causes them faster than
/// any player does.
/// </summary>
public sealed class LogQuota(string subject, Clock clock)
{
    public const double IntervalSeconds = 5;

    /// <summary>Longer messages are cut, because a source can put any text into them.</summary>
    const int MaxLength = 600;
    const double MaxDetails = 40;
    const double DetailsPerSecond = 0.25;

    [ThreadStatic]
    static LogQuota? _current;

    double _details = MaxDetails;
    double _detailTime;
    double _intervalEnd;
    int _leftOut;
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
    public bool Admits(int logLevel, string message)
    {
        var now = clock.Now;
        if (logLevel < (int)LogLevel.Warning)
        {
            _details = Math.Min(MaxDetails, _details + (now - _detailTime) * DetailsPerSecond);
            _detailTime = now;
            if (_details < 1)
                return false;
            _details--;
            return true;
        }
        if (now >= _intervalEnd && _leftOut == 0)
        {
            _intervalEnd = now + IntervalSeconds;
            return true;
        }
        _leftOut++;
        _last = message;
        return false;
    }

    /// <summary>
    /// Returns the record that sums up what was left out, once the five seconds are over or the source has ended; otherwise null.
    /// </summary>
    public string? TakeSummary(bool isEnd = false)
    {
        if (_leftOut == 0 || (!isEnd && clock.Now < _intervalEnd))
            return null;
        var summary = $"{subject}: {_leftOut} more. The last: {Shorten(_last)}";
        _intervalEnd = clock.Now + IntervalSeconds;
        _leftOut = 0;
        _last = "";
        return summary;
    }

    public readonly struct Scope(LogQuota? outer) : IDisposable
    {
        public void Dispose() => _current = outer;
    }
}
