/*
 * Forwards exceptions to the program's error handler and catches what that handler throws itself,
 * in which case both exceptions go to the console.
 */
using Core.ErrorHandling;

namespace App.Network;

public class NetworkErrorHandler : INetworkErrorHandler
{
    readonly IErrorHandler _errorHandler;

    /// <summary>
    /// A missing handler fails here at construction, not later while an exception is being
    /// reported.
    /// </summary>
    public NetworkErrorHandler(IErrorHandler errorHandler) =>
        _errorHandler = errorHandler ?? throw new ArgumentNullException(nameof(errorHandler), $"{GetType()}. Error handler can't be null");

    public void Process(Exception exception)
    {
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
