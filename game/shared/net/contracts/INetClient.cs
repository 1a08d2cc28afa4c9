namespace Game.Core;

/// <summary>One link to a master or a balancer.</summary>
public interface INetClient
{
    IGameEvent<GameEventArgs> OnDisconnect { get; }
    bool IsConnected { get; }

    /// <summary>Ends when the attempt is over; a failed one raises a <see cref="MasterServer.NetworkException"/>.</summary>
    IEnumerator StartConnection(string serverIp, int serverPort);

    /// <summary>Also ends an attempt that is still running.</summary>
    void Disconnect();

    /// <summary>Each code has one handler; a new one replaces the old.</summary>
    void RegisterHandler<T>(short code, Action<T> callback)
        where T : SMessageBase, new();
    void UnregisterHandler(short code);

    /// <summary>Does nothing while there is no connection.</summary>
    void Send(short code, SMessageBase message);
}
