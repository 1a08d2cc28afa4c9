namespace Core.Logging;

public interface ILogHandler
{
    void Init();
    void Uninit();
    void Log(string tag, int logLevel, string message);

    /// <summary>Whether records below their tag's level may be kept from this handler.</summary>
    bool UseFiltering();
}
