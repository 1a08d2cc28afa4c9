using Core.ErrorHandling;

namespace NotEngineApplication.Network.UDP;

/// <summary>The start-scene component that creates the program's UDP transport.</summary>
public abstract class UDPInstanceNetworkManager<T> : Component
    where T : class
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
