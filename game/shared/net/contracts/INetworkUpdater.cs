namespace App.Network;

/// <summary>The tick in which the TCP transports do all their work.</summary>
public interface INetworkUpdater
{
    event Action? OnUpdate;
}
