namespace Core.Logging;

/// <summary>
/// Keeps one source, such as a client of a server, from filling the log. Its first warning or failure is written at once. Those of the next
/// five seconds are counted, and then written as one record. Its debug and information records are dropped meanwhile.
/// </summary>
/// <param name="takeRoom">Gets the length of each record, and returns false if the record must be left out.</param>
public sealed class LogQuota(string source, Clock clock, Func<int, bool>? takeRoom = null)
{
    const double IntervalSeconds = 5;

    /// <summary>Enough for the stack traces of an exception and its cause.</summary>
    const int MaxLength = 4000;

    /// <summary>The time, the tag and the level.</summary>
    const int HeaderLength = 60;

    [ThreadStatic]
    static LogQuota? _current;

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

    /// <summary>For a text that a client has chosen.</summary>
    public static string Shorten(string text, int length = 200) => text.Length > length ? $"{text.AsSpan(0, length)}…" : text;

    /// <summary>False if the record must not be written. Shortens a long one.</summary>
    public bool Admits(int logLevel, ref string message)
    {
        message = Shorten(message, MaxLength);
        return (logLevel < (int)LogLevel.Warning ? _leftOut == 0 : IsFirstOfInterval(message)) && TakeRoom(message);
    }

    /// <summary>Writes how many warnings and failures were left out, once the five seconds are over or the source has ended.</summary>
    public void WriteSummary(bool isEnd = false)
    {
        if (_leftOut == 0 || (!isEnd && clock.Now < _intervalEnd))
            return;
        var summary = $"{source}: {_leftOut} more. The last: {Shorten(_last)}";
        if (TakeRoom(summary))
            LogLogger.LogWarning(summary);
        _intervalEnd = clock.Now + IntervalSeconds;
        _leftOut = 0;
        _last = "";
    }

    bool IsFirstOfInterval(string message)
    {
        if (clock.Now >= _intervalEnd && _leftOut == 0)
        {
            _intervalEnd = clock.Now + IntervalSeconds;
            return true;
        }
        _leftOut++;
        _last = message;
        return false;
    }

    bool TakeRoom(string message) => takeRoom?.Invoke(message.Length + HeaderLength) ?? true;

    public readonly struct Scope(LogQuota? outer) : IDisposable
    {
        public void Dispose() => _current = outer;
    }
}
