using App.Network;

namespace NotEngineApplication.Network.UDP;

/// <summary>What can be asked of the client; a state answers what makes sense in it.</summary>
abstract class ClientState(LightSocketClientHighLevel client) : NetworkState
{
    protected readonly LightSocketClientHighLevel Client = client;

    public virtual void CreateSocket() { }

    public virtual void Disconnect() { }

    public virtual void Shutdown() { }

    public virtual bool Send(byte messageID, Span<byte> datagram) => Client.SendWarning(messageID);
}
