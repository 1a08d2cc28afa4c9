/*
 * Hands whatever Tick throws to the error handler, so a failing tick does not escape the step;
 * until Setup is called, steps do nothing.
 */
using Core.ErrorHandling;

namespace NotEngineApplication.Network.UDP;

/// <summary>Polls the client's transport at the start of every fixed step.</summary>
public sealed class ClientNetworkTicker : Component
{
    ITicker? _ticker;
    IErrorHandler? _errorHandler;

    protected override int Order => -100;

    public void Setup(ITicker ticker, IErrorHandler errorHandler)
    {
        _ticker = ticker;
        _errorHandler = errorHandler;
    }

    protected override void FixedStep()
    {
        try
        {
            _ticker?.Tick();
        }
        catch (Exception e)
        {
            // Not null here: Setup sets both fields, and without a ticker nothing throws.
            _errorHandler!.Process(e);
        }
    }
}
