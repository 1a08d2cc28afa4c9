namespace Game.Battle.Net;

public delegate void NetworkHandler(NetMessage message);

/// <summary>A received battle message. The object is reused, so handlers must not keep it.</summary>
public sealed class NetMessage
{
    public byte MessageID;
    public ushort ConnectionID;
    public SNetworkReader Reader;

    public NetMessage(SNetworkReader reader) => Reader = reader;

    /// <summary>Reads the body from its start; it can be called repeatedly.</summary>
    public T ReadMessage<T>()
        where T : SMessageBase, new()
    {
        Reader.SeekZero();
        return Reader.ReadMessage<T>();
    }
}
