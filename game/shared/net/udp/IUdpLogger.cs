/*
 * Separates the transport's log calls from the logger behind them.
 */
namespace NotEngineApplication.Network.UDP;

public interface IUdpLogger
{
    void Info(string message);
    void Warning(string message);
    void Error(string message);
    void Exception(Exception error);
}
