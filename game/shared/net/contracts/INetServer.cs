namespace Game.Core;

public delegate void NetMessageHandler<T>(INetPeer peer, T message)
    where T : SMessageBase, new();

public interface INetServer
{
    IGameEvent<INetPeer> OnPeerConnected { get; }
    IGameEvent<INetPeer> OnPeerDisconnected { get; }

    /// <summary>Each code has one handler; a new one replaces the old.</summary>
    void RegisterHandler<T>(short code, NetMessageHandler<T> handler)
        where T : SMessageBase, new();
    void UnregisterHandler(short code);
    int ConnectedCount { get; }

    /// <summary>True while so many bytes are queued for all clients together that bulk data should wait.</summary>
    bool IsCongested { get; }
    void SetConfig(NetConfig config);
    void StartServer();
    IAsyncProcess StopServer();
    void SendToAll(short code, SMessageBase message);
    void SendToPeer(int peerId, short code, SMessageBase message);
}
