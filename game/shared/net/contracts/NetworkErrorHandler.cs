using Core.ErrorHandling;
using Core.Logging;
using Engine;

namespace App.Network;

/// <summary>Passes failures on, but of one client's only as many as its <see cref="LogQuota"/> admits.</summary>
public class NetworkErrorHandler : INetworkErrorHandler
{
    readonly IErrorHandler _errorHandler;

    public NetworkErrorHandler(IErrorHandler errorHandler) =>
        _errorHandler = errorHandler ?? throw new ArgumentNullException(nameof(errorHandler), $"{GetType()}. Error handler can't be null");

    public void Process(Exception exception)
    {
        if (LogQuota.Current?.Admits((int)LogLevel.Exception, exception.Message) == false)
            return;
        using var unlimited = LogQuota.Enter(null);
        try
        {
            _errorHandler.Process(exception);
        }
        catch (Exception failure)
        {
            // A log failure must not disconnect every player.
            new MessageConsole().Error($"{failure}\nwhile reporting {exception}");
        }
    }
}
