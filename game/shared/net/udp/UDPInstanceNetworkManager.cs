using Core.ErrorHandling;
using Engine;

namespace NotEngineApplication.Network.UDP;

/// <summary>Makes the one transport of its side for the program whose start scene it stands in.</summary>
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
