namespace ApplicationSystems;

/// <summary>The link to the master together with the session on it.</summary>
public interface INetSessionClient : INetClient
{
    /// <summary>Raised by session recovery once a lost session has been restored.</summary>
    IGameEvent<GameEventArgs> OnSessionRecovery { get; }

    void ResetSession();

    /// <summary>Stamps the current session key on the message and sends it.</summary>
    void SendToSession<T>(short code, T message)
        where T : SMessageBase, ISessionMessage;
}

/// <summary>Bind it with <see cref="Bind"/>: bound by all its interfaces it would compete with the TCP client that it wraps.</summary>
public class NetSessionClient(INetClient client, ISession session, IDeveloperDisconnect? developerTools = null)
    : INetSessionClient,
        IInitializable,
        IDisposable
{
    readonly SubscribeAggregator _subscriptions = new();

    public IGameEvent<GameEventArgs> OnSessionRecovery { get; } = new GameEvent<GameEventArgs>();
    public IGameEvent<GameEventArgs> OnDisconnect => client.OnDisconnect;
    public bool IsConnected => client.IsConnected;

    /// <summary>Binds the session record and the session client. The container must also have the <see cref="INetClient"/>.</summary>
    public static void Bind(Container container)
    {
        container.Single<SessionModels.SessionClient>().AsAll();
        container.Single<NetSessionClient>().AsSelf().As<INetSessionClient>().StartedByOwner();
        container.Single<Lifetime>().AsInterfaces();
    }

    public void Initialize()
    {
        if (developerTools is not null)
            _subscriptions.ListenEvent(developerTools.IntentDisconnectClick, (_, _) => Disconnect());
    }

    public void Dispose() => _subscriptions.Unsubscribe();

    public void ResetSession() => session.SessionKey = "";

    public void SendToSession<T>(short code, T message)
        where T : SMessageBase, ISessionMessage
    {
        message.SessionKey = session.SessionKey;
        client.Send(code, message);
    }

    public IEnumerator StartConnection(string serverIp, int serverPort) => client.StartConnection(serverIp, serverPort);

    public void Disconnect() => client.Disconnect();

    public void RegisterHandler<T>(short code, Action<T> callback)
        where T : SMessageBase, new() => client.RegisterHandler(code, callback);

    public void UnregisterHandler(short code) => client.UnregisterHandler(code);

    public void Send(short code, SMessageBase message) => client.Send(code, message);

    sealed class Lifetime(NetSessionClient client) : IInitializable, IDisposable
    {
        public void Initialize() => client.Initialize();

        public void Dispose() => client.Dispose();
    }
}
