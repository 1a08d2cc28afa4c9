using App.Network;

namespace Game.Battle.Net;

public delegate void NetworkHandler(NetMessage message);

/// <summary>A received battle message. It is refilled for the next one, so a handler keeps nothing but what it read.</summary>
public sealed class NetMessage
{
    public byte MessageID;
    public ushort ConnectionID;
    public SNetworkReader Reader;

    public NetMessage(SNetworkReader reader) => Reader = reader;

    /// <summary>Reads the body from its first byte, however often it is asked.</summary>
    public T ReadMessage<T>()
        where T : SMessageBase, new()
    {
        Reader.SeekZero();
        return Reader.ReadMessage<T>();
    }
}
