namespace App.Network;

public delegate void NetworkHandler(NetworkMessage message);

public delegate void ProtocolDataHandler(short messageID, SNetworkReader reader);

/// <summary>A message received over TCP. Handlers may keep it.</summary>
public class NetworkMessage(short messageID, SNetworkReader reader, int connectionID)
{
    public short MessageID { get; } = messageID;
    public SNetworkReader Reader { get; } = reader;

    /// <summary>0 on the client's side.</summary>
    public int ConnectionID { get; } = connectionID;

    /// <summary>Reads the body from its start; it can be called repeatedly.</summary>
    public T ReadMessage<T>()
        where T : SMessageBase, new()
    {
        Reader.SeekZero();
        return Reader.ReadMessage<T>();
    }
}
