namespace App.Network;

/// <summary>Where the transports report what must not leave their update.</summary>
public interface INetworkErrorHandler
{
    void Process(Exception exception);
}
