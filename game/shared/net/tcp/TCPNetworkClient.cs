/*
 * Puts a coroutine-style connect, typed message handlers and a disconnect event on top of the
 * transport client. StartConnection polls the transport's process once per step until that is
 * decided, and a failure surfaces as an exception in the coroutine. Initialize has to run before a
 * lost connection can reach OnDisconnect, and Dispose undoes it.
 */
using MasterServer;

namespace App.Network.TCP;

public sealed class TCPNetworkClient(NetworkTransportEnvironment environment) : INetClient, IInitializable, IDisposable
{
    readonly TcpNetworkTransportClient _client = new(environment);
    readonly Dictionary<short, NetworkHandler> _handlers = [];
    IConnectionProcess? _lastConnectionProcess;

    public IGameEvent<GameEventArgs> OnDisconnect { get; } = new GameEvent<GameEventArgs>();
    public bool IsConnected => _client.State == ClientNetworkTransportStates.Connected;

    public void Initialize() => _client.OnDisconnect += HandleDisconnect;

    /// <summary>Closes the link without telling the listeners.</summary>
    public void Dispose()
    {
        _client.OnDisconnect -= HandleDisconnect;
        Disconnect();
    }

    public IEnumerator StartConnection(string serverIp, int serverPort)
    {
        if (_client.State != ClientNetworkTransportStates.Shutdown)
            yield break;
        var process = _client.Connect(serverIp, serverPort);
        _lastConnectionProcess = process;
        while (process.State == ConnectionProcessState.ConnectedProcess)
            yield return null;
        LoggerNetworkWeb.LogDebug(
            $"Connecting process to {serverIp}:{serverPort} completed with result: '{process.State}', Reason: {process.Reason}"
        );
        // A canceled attempt frees the transport at once, so a newer StartConnection may have
        // stored its own process before this coroutine resumes. That one must stay cancelable.
        if (_lastConnectionProcess == process)
            _lastConnectionProcess = null;
        if (process.State == ConnectionProcessState.Failed)
            throw new NetworkException($"Connecting to {serverIp}:{serverPort} failed!");
    }

    public void Disconnect()
    {
        // Both calls are needed: Cancel ends an attempt under way, while the transport's
        // Disconnect acts only on an established connection.
        _lastConnectionProcess?.Cancel();
        _client.Disconnect();
    }

    public void RegisterHandler<T>(short code, Action<T> callback)
        where T : SMessageBase, new()
    {
        // Keeps one handler per code, the latest. The wrapper is stored because the transport can
        // only take out an equal delegate, and the callback isn't one.
        UnregisterHandler(code);
        NetworkHandler handler = message => callback(message.ReadMessage<T>());
        _handlers[code] = handler;
        _client.RegisterNetworkHandler(code, handler);
    }

    public void UnregisterHandler(short code)
    {
        if (_handlers.Remove(code, out var handler))
            _client.UnregisterNetworkHandler(code, handler);
    }

    public void Send(short code, SMessageBase message) => _client.Send(code, message);

    void HandleDisconnect(string reason)
    {
        LoggerNetworkWeb.LogDebug($"Client disconnect. Reason: {reason}");
        OnDisconnect.Dispatch(this, GameEventArgs.Empty);
    }
}
