namespace NotEngineApplication.Network.UDP;

/// <summary>The base of the client's connection states; each handles the calls that apply to it.</summary>
abstract class ClientState(LightSocketClientHighLevel client) : NetworkState
{
    protected readonly LightSocketClientHighLevel Client = client;

    public virtual void CreateSocket() { }

    public virtual void Disconnect(DisconnectReason reason) { }

    public virtual void Shutdown() { }

    public virtual bool Send(byte messageID, Span<byte> datagram) => Client.SendWarning(messageID);
}
