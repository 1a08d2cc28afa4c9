namespace Core.Logging;

public interface ILogHandler
{
    void Init();
    void Uninit();
    void Log(string tag, int logLevel, string message);

    /// <summary>Whether this handler skips records below their tag's level.</summary>
    bool UseFiltering();
}
