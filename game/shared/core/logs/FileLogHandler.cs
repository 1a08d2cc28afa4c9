/*
 * Log appends each record to the current file, and AddText moves on to the next number once the
 * file has grown past the limit or has disappeared. Init opens file 1 and must come before Log,
 * while Uninit sets the count back so that Log throws again. Disk errors during Log are reported
 * once to the console and the record is dropped.
 */
using System.Text;

namespace Core.Logging;

/// <summary>Writes numbered log files and rotates them by size.</summary>
public class FileLogHandler : ILogHandler
{
    readonly Settings _settings;
    /// <summary>
    /// Number of the current file; 0 means that Init has not run.
    /// </summary>
    int _filesCount;
    /// <summary>
    /// UTF-8 bytes of the records in the current file, without its header.
    /// </summary>
    long _sumLength;
    bool _failureReported;

    public FileLogHandler(Settings settings)
    {
        ArgumentNullException.ThrowIfNull(settings);
        _settings = settings;
    }

    public void Init() => SwitchToNewFile();

    public void Uninit()
    {
        _sumLength = 0;
        _filesCount = 0;
    }

    public bool UseFiltering() => _settings.UseLogFiltering;

    public string GetLogFilePath(int counter) => $"{_settings.FilesPath}/{_settings.FilePrefix}_{counter}.log";

    public string[] GetLogFiles() => Directory.GetFiles(_settings.FilesPath, $"{_settings.FilePrefix}_*.log");

    public void Log(string tag, int logLevel, string message)
    {
        if (_filesCount < 1)
            throw new InvalidOperationException("Uninited logHandler used. Call Init() before log anything");
        try
        {
            AddText(LogRecord.ToLogLine(DateTime.Now, tag, logLevel, message));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!_failureReported)
                new MessageConsole().Error($"Log records are lost, {GetLogFilePath(_filesCount)} cannot be written: {error.Message}");
            _failureReported = true;
        }
    }

    void AddText(string text)
    {
        if (!File.Exists(GetLogFilePath(_filesCount)))
            SwitchToNewFile();
        File.AppendAllText(GetLogFilePath(_filesCount), text);
        _sumLength += Encoding.UTF8.GetByteCount(text);
        // Checked after the write, so a record is never split: with a limit of 1000, 990 + 20
        // bytes stay together and the next record begins a new file.
        if (_sumLength > _settings.MaxFileSize)
            SwitchToNewFile();
    }

    void SwitchToNewFile()
    {
        _filesCount++;
        var path = GetLogFilePath(_filesCount);
        Directory.CreateDirectory(_settings.FilesPath);
        // Overwrites a file of the same number, as numbering restarts at 1 after each Init.
        File.WriteAllText(path, $"{_settings.Header}; File {_filesCount}\n{Environment.NewLine}");
        _sumLength = 0;
        // Once registered, this handler gets this record too through LogManager, so the new file
        // and the zero length must be in place first.
        LogLogger.LogDebugFormat("Log file created {0}", path);
    }

    public class Settings
    {
        /// <summary>The rotation size in bytes. It should be well above the longest record.</summary>
        public uint MaxFileSize { get; set; }

        public string FilesPath { get; set; } = "";

        public string FilePrefix { get; set; } = "";

        /// <summary>First line of each file.</summary>
        public string Header { get; set; } = "";

        public bool UseLogFiltering { get; set; } = true;
    }
}
