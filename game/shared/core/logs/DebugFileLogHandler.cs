using System.Globalization;
using System.Text;

namespace Core.Logging;

/// <summary>Debug files of the servers. A record is on disk when the call returns; every 18,000 records a new file begins.</summary>
/// <param name="firstRecord">Stands at the beginning of every file.</param>
public class DebugFileLogHandler(string logsPath, string logPrefix = "", string? firstRecord = null) : ILogHandler
{
    const int RecordsPerFile = 18000;

    FileStream? _file;
    string _path = "";
    int _limit = RecordsPerFile;
    bool _failureReported;

    public void Init() => CreateNewLogFile();

    public void Uninit()
    {
        _file?.Dispose();
        _file = null;
    }

    public bool UseFiltering() => true;

    public void Log(string tag, int logLevel, string message)
    {
        try
        {
            // Operators delete old logs while their process still runs.
            if (_file is null || _limit == 0 || !File.Exists(_path))
            {
                CreateNewLogFile();
                _limit = RecordsPerFile;
            }
            // They may also have emptied it. A new file is left empty until here, because a role also starts on a full disk.
            if (_file!.Seek(0, SeekOrigin.End) == 0 && firstRecord is not null)
                Write(_file, nameof(DebugFileLogHandler), (int)LogLevel.Info, firstRecord);
            Write(_file, tag, logLevel, message);
            _limit--;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!_failureReported)
                new MessageConsole().Error(
                    $"Log records are lost, {_path} cannot be written. Check the free disk space and its access rights. {error.Message}"
                );
            _failureReported = true;
        }
    }

    void CreateNewLogFile()
    {
        Uninit();
        Directory.CreateDirectory(logsPath);
        var time = DateTime.Now.ToString("yyyyMMdd.HHmmss", CultureInfo.InvariantCulture);
        var name = $"{logsPath}/{logPrefix}log_{time}.{Environment.ProcessId}";
        _path = $"{name}.log";
        // Several handlers may begin their files within one second.
        for (var number = 2; (_file = TryCreate(_path)) is null; number++)
            _path = $"{name}.{number}.log";
    }

    static void Write(FileStream file, string tag, int logLevel, string message) =>
        file.Write(Encoding.UTF8.GetBytes(LogRecord.ToLogLine(DateTime.Now, tag, logLevel, message) + Environment.NewLine));

    /// <summary>Without a buffer, so that a record that fails on a full disk does not stay behind.</summary>
    static FileStream? TryCreate(string path)
    {
        try
        {
            return new(path, FileMode.CreateNew, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
        }
        catch (IOException) when (File.Exists(path))
        {
            return null;
        }
    }
}
