namespace Core.Logging;

/// <summary>The lowest level at which records of a tag are kept.</summary>
public interface ILogLevelsHolder
{
    int GetLogLevel(string tag);
}
