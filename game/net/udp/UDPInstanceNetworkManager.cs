using Core.ErrorHandling;
using Engine;

namespace NotEngineApplication.Network.UDP;

/// <summary>Makes the one transport of its side for the program whose start scene it stands in.</summary>
public abstract class UDPInstanceNetworkManager<T> : Component where T : class
{
    public UDPNetworkConnectionConfig Config { get; set; } = new();

    /// <summary>Where the transport gets its sockets, if not from the system.</summary>
    public Func<ILightSocket>? CreateSocket { get; set; }

    public T? Network { get; private set; }

    public T CreateNetwork(IErrorHandler errorHandler)
    {
        if (Network != null)
            throw new InvalidOperationException($"{GetType().Name}. Network already exist");
        return Network = InnerCreateNetwork(errorHandler);
    }

    protected abstract T InnerCreateNetwork(IErrorHandler errorHandler);
}

public sealed class UDPInstanceNetworkManagerServer : UDPInstanceNetworkManager<UDPNetworkServer>
{
    protected override UDPNetworkServer InnerCreateNetwork(IErrorHandler errorHandler) =>
        new(Config, errorHandler, new NetworkLogger(), World.Clock, CreateSocket);
}

public sealed class UDPInstanceNetworkManagerClient : UDPInstanceNetworkManager<UDPNetworkClient>
{
    protected override UDPNetworkClient InnerCreateNetwork(IErrorHandler errorHandler)
    {
        var client = new UDPNetworkClient(Config, errorHandler, new NetworkLogger(), World.Clock, CreateSocket);
        // The connection outlives the scene it was made in.
        var ticker = World.Create(nameof(ClientNetworkTicker));
        ticker.Keep();
        ticker.Add<ClientNetworkTicker>().Setup(client, errorHandler);
        return client;
    }
}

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
            _errorHandler!.Process(e);
        }
    }
}
