/*
 * Tests the path of a log record from a Logger class through the shared LogManager to its
 * handlers, and the handlers themselves: files, memory and console. LogManager.Instance serves the
 * whole process, so tests that use it must unregister what they register, and Listener keeps only
 * records that concern them. Further cases cover the quota that condenses a flood, the cleaning of
 * messages and the reading of log lines. Handlers that write files do so under a temporary folder
 * of the single case.
 */
using Core.Logging;
using Core.Serialization;
using LogExceptionProcessor = Core.ErrorHandling.LogExceptionProcessor;

namespace Tests.Core;

public class LogTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        // Directory.Delete throws if the folder is missing, so its existence is checked first.
        if (Directory.Exists(_folder))
            Directory.Delete(_folder, true);
    }

    /// <summary>
    /// The class name becomes the tag of its records, which Listener and OnlyErrorsOfThisTest
    /// compare with.
    /// </summary>
    class LoggerOfThisTest : Logger<LoggerOfThisTest>;

    /// <summary>
    /// Notes what the hub calls, in order, with records as "level message". The flag tells the hub
    /// whether the levels holder applies to this handler.
    /// </summary>
    class Listener(bool filtered) : ILogHandler
    {
        public List<string> Heard { get; } = [];

        public void Init() => Heard.Add("init");

        public void Uninit() => Heard.Add("uninit");

        public bool UseFiltering() => filtered;

        public void Log(string tag, int logLevel, string message)
        {
            // All tests of the process share the log hub, so ignore what the others log.
            if (tag == nameof(LoggerOfThisTest) || message.StartsWith(nameof(Listener)))
                Heard.Add($"{logLevel} {message}");
        }
    }

    class OnlyErrorsOfThisTest : ILogLevelsHolder
    {
        /// <summary>
        /// Other tags get 0, so tests running at the same time lose no records while this holder is
        /// installed.
        /// </summary>
        public int GetLogLevel(string tag) => tag == nameof(LoggerOfThisTest) ? (int)LogLevel.Error : 0;
    }

    [Fact]
    public void RecordsReachEveryHandlerAboveItsLevel()
    {
        Listener filtered = new(true),
            all = new(false);
        var hub = LogManager.Instance;
        hub.RegisterLogHandler(filtered);
        // The repeated registration must leave no trace: one "init", and two registration
        // messages, one for this handler and one for the other.
        hub.RegisterLogHandler(filtered);
        hub.RegisterLogHandler(all);
        hub.SetLogLevelsHolder(new OnlyErrorsOfThisTest());
        try
        {
            LoggerOfThisTest.LogWarning("low");
            LoggerOfThisTest.LogErrorFormat("{0} of {1}", 3, 10);
        }
        finally
        {
            // The holder and handlers are taken off the shared hub even after a failure, or they
            // would affect later tests. A handler does not hear of its own removal, only of
            // another's.
            hub.SetLogLevelsHolder(null);
            hub.UnregisterLogHandler(filtered);
            hub.UnregisterLogHandler(all);
        }
        LoggerOfThisTest.LogError("late");

        Assert.Equal(
            ["init", "10 Listener registered in LogManager", "10 Listener registered in LogManager", "40 3 of 10", "uninit"],
            filtered.Heard
        );
        Assert.Equal(
            ["init", "10 Listener registered in LogManager", "30 low", "40 3 of 10", "10 Listener unregistered from LogManager", "uninit"],
            all.Heard
        );
    }

    [Fact]
    public void AFloodOfOneSourceBecomesOneRecordInFiveSeconds()
    {
        Listener log = new(false);
        // Time moves only through Advance, so the five seconds need no real waiting.
        ManualClock clock = new();
        // The name begins with "Listener" so that the summaries, which begin with it, pass the
        // filter in Listener.Log.
        LogQuota quota = new($"{nameof(Listener)} 7", clock);
        StringWriter console = new();
        LogManager.Instance.RegisterLogHandler(log);
        using (LogQuota.Enter(quota))
        {
            LoggerOfThisTest.LogWarning("refused 0");
            // An exception written through the processor counts towards the quota as well: it
            // never reaches the console, and together with the 100 warnings it makes the 101 of
            // the summary.
            new LogExceptionProcessor(new(console, console)).Log(new("failure"));
            for (var i = 1; i <= 100; i++)
                LoggerOfThisTest.LogWarning($"refused {i}");
            // Entering null lifts the quota for this block only. After it the outer quota is back,
            // so the debug record is dropped, without being counted or becoming the last message.
            using (LogQuota.Enter(null))
                LoggerOfThisTest.LogWarning("for the operator");
            LoggerOfThisTest.LogDebug("detail of a refusal");
        }
        LoggerOfThisTest.LogWarning("of another");
        // The two calls around the five seconds may give only one summary between them.
        quota.WriteSummary();
        clock.Advance(5);
        quota.WriteSummary();
        using (LogQuota.Enter(quota))
            LoggerOfThisTest.LogWarning("next");
        // With isEnd the pending record is summed up at once, although no further time has passed.
        quota.WriteSummary(isEnd: true);
        LogManager.Instance.UnregisterLogHandler(log);

        Assert.Empty(console.ToString());
        Assert.Equal(
            [
                "30 refused 0",
                "30 for the operator",
                "30 of another",
                "30 Listener 7: 101 more. The last: refused 100",
                "30 Listener 7: 1 more. The last: next",
            ],
            log.Heard.Where(record => record.StartsWith("30"))
        );
        Assert.DoesNotContain("10 detail of a refusal", log.Heard);
    }

    /// <summary>
    /// CR LF, CR, U+2028, U+0085 and LF each start a new line marked "| ", and line breaks at the
    /// end vanish. Of an escape sequence only the control character goes, so "[31m" stays as text.
    /// </summary>
    [Theory]
    [InlineData("plain, with [brackets] and a | bar", "plain, with [brackets] and a | bar")]
    [InlineData("a\r\n[Error] b\rc\u2028d\u0085e\n\nf\n", "a\n| [Error] b\n| c\n| d\n| e\n| \n| f")]
    [InlineData("\u001b[31mred\u009b0m\tbell\a\n\u0000end", "[31mred0mbell\n| end")]
    public void FurtherLinesAreMarkedAndControlCharactersDropped(string message, string sanitized)
    {
        Assert.Equal(sanitized, LogRecord.Sanitize(message));
        // Cleaning twice must change nothing, so marked lines don't gain a second mark.
        Assert.Equal(sanitized, LogRecord.Sanitize(sanitized));
    }

    [Fact]
    public void AnExceptionOnTheConsoleBeginsWithItsReasonAndItsOtherLinesAreMarked()
    {
        StringWriter console = new();
        new LogExceptionProcessor(new(console, console)).Log(
            new InvalidOperationException("Can't reward.", new IOException("No disk.\n[Error] forged"))
        );

        var lines = console.ToString().TrimEnd().Split('\n');
        // The first line joins the outer message with the first line of the inner one. The rest of
        // the inner message moves to marked lines, so its "[Error]" can't pass for a record.
        Assert.Equal("[Error] Can't reward. No disk.", lines[0]);
        Assert.Contains("| ---Exception---: System.IO.IOException", lines);
        Assert.All(lines.Skip(1), line => Assert.StartsWith("| ", line));
    }

    /// <summary>
    /// A level without a name, such as 35, is written as its number. Brackets and line breaks in
    /// the message must not disturb the header when it is read.
    /// </summary>
    [Theory]
    [InlineData(10, "Debug", "HandleDisconnect")]
    [InlineData(35, "35", "[2] (twice)")]
    [InlineData(0, "Undefined", "two\nlines")]
    public void ALineReadsBackAsItsRecord(int level, string written, string message)
    {
        var record = new LogRecord(new DateTime(2024, 5, 2, 14, 3, 9), "LoggerNetworkWeb", level, message);
        Assert.Equal($"[2024.05.02 14:03:09] [LoggerNetworkWeb] [{written}] {message}\n", record.ToString());

        var read = new LogRecord(record.ToString());
        // ToString ends with a line break, and reading keeps it as part of the message.
        Assert.Equal((record.Time, record.Tag, level, message + "\n"), (read.Time, read.Tag, read.Level, read.Message));
    }

    /// <summary>
    /// The cases fail at different stages: no header at all, then the time, then a level that is
    /// neither a name nor a number.
    /// </summary>
    [Theory]
    [InlineData("no header", "Can't parse log line: no header")]
    [InlineData("[noon] [tag] [Debug] x", "Can't parse noon as DateTime")]
    [InlineData("[2024.05.02 14:03:09] [tag] [loud] x", "Can't parse loud as LogLevel")]
    public void AStrangeLineIsRefused(string line, string message) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => new LogRecord(line)).Message);

    [Fact]
    public void DebugFilesHoldTheirRecordsAndNeverReplaceAnother()
    {
        // Both handlers write to the same folder, and the second must not take over the first
        // one's file.
        DebugFileLogHandler first = new(_folder, firstRecord: "made by"),
            second = new(_folder);
        first.Init();
        second.Init();
        second.Log("tag", 20, "beside");
        for (var i = 1; i <= 18001; i++)
            first.Log("tag", 20, $"record {i}");

        var files = Directory.GetFiles(_folder).Select(File.ReadAllLines).OrderBy(lines => lines.Length).ToArray();
        // A record takes two lines, itself and a blank one. "beside" gives 2. A full file holds
        // the opening record and 18000 others, 18001 * 2 = 36002 lines, and the last record goes
        // to a new file with its own opening record, which gives 4.
        Assert.Equal([2, 4, 36002], files.Select(lines => lines.Length));
        Assert.All(files[1..], lines => Assert.EndsWith("] made by", lines[0]));
        Assert.EndsWith("] [tag] [Info] record 18000", files[2][^2]);
    }

    [Fact]
    public void AnEmptiedFileBeginsLikeANewOne()
    {
        DebugFileLogHandler log = new(_folder, firstRecord: "made by");
        log.Init();
        log.Log("tag", 20, "old");
        var path = Directory.GetFiles(_folder).Single();
        // The file is emptied behind the handler's back, after its opening record was written. The
        // next Log must notice this and write that record again.
        File.WriteAllText(path, "");
        log.Log("tag", 20, "new");

        var lines = File.ReadAllLines(path).Where(line => line != "").ToArray();
        Assert.Equal(2, lines.Length);
        Assert.EndsWith("] made by", lines[0]);
        Assert.EndsWith("] new", lines[1]);
    }

    [Fact]
    public void TheNextRecordAfterALostLogFolderBeginsANewFile()
    {
        var path = Path.Combine(_folder, "logs");
        DebugFileLogHandler debug = new(path);
        FileLogHandler sized = new(
            new()
            {
                FilesPath = path,
                FilePrefix = "x",
                MaxFileSize = 1000,
            }
        );
        debug.Init();
        sized.Init();
        // Deleted after Init, so it is Log that has to create the folder again.
        Directory.Delete(path, true);

        debug.Log("tag", 20, "kept");
        sized.Log("tag", 20, "kept");

        var files = Directory.GetFiles(path);
        Assert.Equal(2, files.Length);
        Assert.All(files, file => Assert.Contains("kept", File.ReadAllText(file)));
    }

    [Fact]
    public void ASizedFileKeepsTheRecordThatCrossesTheLimit()
    {
        FileLogHandler log = new(
            new()
            {
                FilesPath = _folder,
                FilePrefix = "peer",
                Header = "Head",
                MaxFileSize = 1000,
            }
        );
        // Logging is refused until Init has been called.
        Assert.Throws<InvalidOperationException>(() => log.Log("tag", 20, "early"));
        log.Init();
        // The limit is checked before a record is written, not after: a leaves about 600 in the
        // file, b is still accepted and takes it past 1000, and c therefore opens file 2.
        foreach (var letter in "abc")
            log.Log("tag", 20, new string(letter, 600));

        Assert.StartsWith("Head; File 1\n", File.ReadAllText(log.GetLogFilePath(1)));
        Assert.Contains("bbb", File.ReadAllText(log.GetLogFilePath(1)));
        Assert.Contains("ccc", File.ReadAllText(log.GetLogFilePath(2)));
        Assert.Equal(2, log.GetLogFiles().Length);
    }

    [Fact]
    public void MemoryKeepsTheLatestRecords()
    {
        MemoryLogHandler log = new();
        // At two bytes a character this is a third of MaxSize. Three such messages fit, so the
        // fourth pushes out the oldest, a.
        var third = new string('x', MemoryLogHandler.MaxSize / 6);
        foreach (var name in "abcd")
            log.Log("tag", 20, name + third[1..]);
        Assert.Equal("bcd", string.Concat(log.LogRecords.Select(record => record.Message[0])));

        // A message too large by itself empties the store and is not kept either.
        log.Log("tag", 20, new string('x', MemoryLogHandler.MaxSize));
        Assert.Equal((0, 0, 0), (log.LogRecords.Count, log.CurrentSize, log.GetFullLog().Length));
    }

    [Fact]
    public void LevelsOfTagsCanBeStored()
    {
        JsonSerializer serializer = new(new JsonTypes());
        SerializableLogLevelsHolder levels = new(serializer),
            read = new(serializer);
        levels.SetLogLevel("LoggerAi", 30);
        read.SetData(levels.GetData());
        Assert.Equal((30, 0), (read.GetLogLevel("LoggerAi"), read.GetLogLevel("LoggerShop")));

        // Unreadable data must leave the earlier levels in place.
        Assert.Throws<SerializationException>(() => read.SetData("no JSON"u8.ToArray()));
        Assert.Equal(["LoggerAi"], read.GetTags());
    }

    [Fact]
    public void TheConsoleGetsMessagesWithoutTimeAndTag()
    {
        StringWriter output = new(),
            errors = new();
        EngineLogHandler log = new(new MessageConsole(output, errors));
        // Levels below 30 go to the output without a prefix. Level 35 is shown as a warning and 50
        // as an error, both on the error writer.
        log.Log("tag", 29, "info");
        log.Log("tag", 35, "warning");
        log.Log("tag", 50, "exception");
        Assert.Equal(
            (output.ToString(), errors.ToString()),
            ($"info{Environment.NewLine}", $"[Warning] warning{Environment.NewLine}[Error] exception{Environment.NewLine}")
        );
    }
}
