/*
 * Forwards the transport's records to LoggerEngineNet; an exception becomes text first, with its
 * stack trace and inner exceptions.
 */
namespace NotEngineApplication.Network.UDP;

public sealed class NetworkLogger : IUdpLogger
{
    public void Info(string message) => LoggerEngineNet.LogInfo(message);

    public void Warning(string message) => LoggerEngineNet.LogWarning(message);

    public void Error(string message) => LoggerEngineNet.LogError(message);

    public void Exception(Exception error) => LoggerEngineNet.LogException(error.ToString());
}
