/*
 * Formats an exception as its message and stack trace, leaving out its type and inner exceptions.
 */
namespace MasterServer;

public static class LogText
{
    public static string Failure(Exception exception) => $"{exception.Message} {exception.StackTrace}";
}
