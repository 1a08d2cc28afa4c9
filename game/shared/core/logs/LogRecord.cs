using System.Buffers;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Core.Logging;

public enum LogLevel
{
    Undefined = 0,
    Debug = 10,
    Info = 20,
    Warning = 30,
    Error = 40,
    Exception = 50,
    NoLogs = 60,
}

public partial class LogRecord
{
    public const string TimeFormat = "yyyy.MM.dd HH:mm:ss";

    /// <summary>Begins every line of a record but the first.</summary>
    const string FurtherLineMark = "| ";

    static readonly SearchValues<char> _unsafe = SearchValues.Create([
        .. Enumerable.Range(0, 256).Select(code => (char)code).Where(char.IsControl),
        '\u2028',
        '\u2029',
    ]);

    public LogRecord() { }

    public LogRecord(DateTime time, string tag, int level, string message)
    {
        Time = time;
        Tag = tag;
        Level = level;
        Message = message;
    }

    public LogRecord(DateTime time, string tag, LogLevel level, string message)
        : this(time, tag, (int)level, message) { }

    /// <summary>Reads a record back from the line it was written as.</summary>
    public LogRecord(string line)
    {
        var header = HeaderExpression.Match(line);
        if (!header.Success)
            throw new FormatException($"Can't parse log line: {line}");

        var time = header.Groups["time"].Value;
        try
        {
            Time = DateTime.Parse(time, CultureInfo.InvariantCulture);
        }
        catch (FormatException error)
        {
            throw new FormatException($"Can't parse {time} as DateTime", error);
        }

        var level = header.Groups["level"].Value;
        if (!Enum.TryParse<LogLevel>(level, out var parsed))
            throw new FormatException($"Can't parse {level} as LogLevel");

        Tag = header.Groups["tag"].Value;
        Level = (int)parsed;
        Message = line[(header.Index + header.Length)..];
    }

    [GeneratedRegex(@"^\[(?<time>[^\]]+)\] \[(?<tag>[^\]]+)\] \[(?<level>[^\]]+)\] ", RegexOptions.Multiline)]
    public static partial Regex HeaderExpression { get; }

    public DateTime Time { get; }

    public string Tag { get; } = "";

    public int Level { get; }

    public string Message { get; } = "";

    /// <summary>
    /// Marks the further lines of a message and drops its control characters. Messages hold texts that clients have chosen, which must
    /// neither look like records of their own nor control a terminal. A sanitized message stays as it is.
    /// </summary>
    public static string Sanitize(string message)
    {
        if (!message.AsSpan().ContainsAny(_unsafe))
            return message;
        var text = new StringBuilder(message.Length);
        var isFurther = false;
        foreach (var line in message.AsSpan().TrimEnd().EnumerateLines())
        {
            if (isFurther)
                text.Append('\n').Append(line.StartsWith(FurtherLineMark) ? "" : FurtherLineMark);
            isFurther = true;
            foreach (var letter in line)
                if (!char.IsControl(letter))
                    text.Append(letter);
        }
        return text.ToString();
    }

    /// <summary>Levels between the named ones are written as numbers.</summary>
    public static string ToLogLine(string time, string tag, int level, string message) =>
        $"[{time}] [{tag}] [{(LogLevel)level}] {message}\n";

    public static string ToLogLine(DateTime time, string tag, int level, string message) =>
        ToLogLine(time.ToString(TimeFormat, CultureInfo.InvariantCulture), tag, level, message);

    public override string ToString() => ToLogLine(Time, Tag, Level, Message);
}
