using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Core.ErrorHandling;
using static NotEngineApplication.Network.NetworkMessageTypes;

namespace NotEngineApplication.Network.UDP;

/// <summary>The game server's end of all its connections: one socket, one <see cref="ServerConnection"/> for each client's address.</summary>
public sealed class LightSocketServerHighLevel(
    LightSocketConfig config,
    NetworkTimer timer,
    IUdpLogger logger,
    IErrorHandler errorHandler,
    Func<ILightSocket> createSocket
)
{
    // Addresses can be forged, and each pending request is answered again and again.
    const int MaxPendingConnections = 128;

    // An honest client has confirmed its id by then.
    const int PendingTimeUnderPressureMS = 1000;

    // A flood must not hold up the battle; what stays in the socket comes with the next tick.
    const int MaxDatagramsPerTick = 8192;

    static readonly byte[] _unknownClient = [Disconnect];

    readonly Dictionary<SocketAddress, ServerConnection> _connectionsByAddress = [];
    readonly Dictionary<ushort, ServerConnection> _connectionsByID = [];
    readonly List<ServerConnection> _connections = [];
    readonly List<ServerConnection> _pending = [];

    /// <summary>How many connections each machine has.</summary>
    readonly Dictionary<UInt128, int> _machines = [];
    ILightSocket? _socket;
    ushort _connectionIDCounter;

    public event Action<ushort>? OnClientConnected;
    public event Action<ushort>? OnClientDisconnected;
    public event Action? OnStartListen;
    public event Action? OnStopListen;
    public event Action<HighReceivedPacket>? OnReceiveMessage;

    internal LightSocketConfig Config => config;
    internal NetworkTimer Timer => timer;

    /// <exception cref="SocketException">The port is taken; another may be tried.</exception>
    public void Listen(int port)
    {
        if (_socket != null)
        {
            logger.Warning($"{nameof(LightSocketServerHighLevel)}. Can't listen port: {port}. Current state: listen");
            return;
        }

        var socket = createSocket();
        try
        {
            socket.Listen(port);
        }
        catch
        {
            socket.Close();
            throw;
        }

        _socket = socket;
        errorHandler.Raise(OnStartListen);
    }

    /// <summary>Drops all connections without notifying clients or listeners.</summary>
    public void Shutdown()
    {
        if (_socket == null)
            return;

        _socket.Close();
        _socket = null;
        foreach (var connection in _connections)
            connection.Abandon();
        _connections.Clear();
        _pending.Clear();
        _connectionsByAddress.Clear();
        _connectionsByID.Clear();
        _machines.Clear();
        errorHandler.Raise(OnStopListen);
    }

    public void Tick()
    {
        if (_socket is not { } socket)
            return;

        try
        {
            for (var left = MaxDatagramsPerTick; left > 0 && _socket == socket && socket.Receive(out var packet); left--)
                Receive(socket, packet);
        }
        catch (SocketException e)
        {
            logger.Warning($"{nameof(LightSocketServerHighLevel)}. Can't receive: {e.Message}");
        }

        // A handler may stop the server meanwhile, which empties the list.
        for (var i = 0; i < _connections.Count; i++)
            _connections[i].Tick();
        RemoveClosed();
    }

    /// <summary>Sends a datagram whose first <see cref="LightSocketConfig.MiddleProtocolSize"/> bytes are free for its header.</summary>
    public bool SendToClient(byte messageID, ushort connectionID, Span<byte> datagram)
    {
        if (Find(connectionID) is { } connection)
            return connection.Send(messageID, datagram);
        logger.Warning($"Not found connectionid: {connectionID}. Can't send message");
        return false;
    }

    public void DisconnectClient(ushort connectionID, DisconnectReason reason = DisconnectReason.SelfRequest)
    {
        if (Find(connectionID) is { } connection)
            connection.Disconnect(reason);
        else
            logger.Warning($"Not found connectionid: {connectionID}. Can't disconnect");
    }

    /// <summary>Why a connection has ended. Known only while <see cref="OnClientDisconnected"/> is raised for it, otherwise null.</summary>
    public DisconnectReason? GetDisconnectReason(ushort connectionID) =>
        _connectionsByID.TryGetValue(connectionID, out var connection) && connection.Close ? connection.DisconnectReason : null;

    /// <summary>An IPv4 client has its IPv4 address, even on a dual-mode socket. Null if there is no such connection.</summary>
    public IPAddress? GetClientAddress(ushort connectionID)
    {
        if (Find(connectionID) is not { } connection)
            return null;
        var address = ((IPEndPoint)new IPEndPoint(IPAddress.Any, 0).Create(connection.Client)).Address;
        return address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address;
    }

    public void DisconnectAll()
    {
        foreach (var connection in _connections.ToArray())
            if (connection.IsEstablished)
                connection.Disconnect(DisconnectReason.SelfRequest);
    }

    internal void ClientConnected(ServerConnection connection)
    {
        _pending.Remove(connection);
        errorHandler.Raise(OnClientConnected, connection.ConnectionID);
    }

    internal void ClientDisconnected(ServerConnection connection)
    {
        // An unreadable message may be the reason. The log must still say whose connection has ended.
        using var records = LogQuota.Enter(null);
        errorHandler.Raise(OnClientDisconnected, connection.ConnectionID);
    }

    internal void DispatchReceivedPacket(in HighReceivedPacket packet) => errorHandler.Raise(OnReceiveMessage, packet);

    void Receive(ILightSocket socket, in LowReceivedPacket packet)
    {
        if (!packet.IsWhole)
            return;

        if (_connectionsByAddress.TryGetValue(packet.Sender!, out var connection))
            connection.ReceivedPacket(packet);
        else if (packet.MessageID == ConnectRequest)
            Accept(socket, packet.Sender!)?.ReceivedPacket(packet);
        else if (packet.MessageID != Disconnect)
            // A disconnect is never answered, or one forged datagram could make two servers loop for ever.
            RejectUnknownClient(socket, packet.Sender!);
    }

    ServerConnection? Accept(ILightSocket socket, SocketAddress sender)
    {
        var machine = GetMachine(sender);
        var connectionsOfMachine = _machines.GetValueOrDefault(machine);
        if (config.MaxConnectionsPerAddress > 0 && connectionsOfMachine >= config.MaxConnectionsPerAddress)
            return null;

        if (_pending.Count >= MaxPendingConnections)
        {
            if (timer.TickCount - _pending[0].StartTime <= PendingTimeUnderPressureMS)
                return null;
            _pending[0].Disconnect(DisconnectReason.SelfRequest);
            _pending.RemoveAt(0);
        }

        if (_connectionsByID.Count == ushort.MaxValue)
            return null;

        do _connectionIDCounter = _connectionIDCounter == ushort.MaxValue ? (ushort)1 : (ushort)(_connectionIDCounter + 1);
        while (_connectionsByID.ContainsKey(_connectionIDCounter));

        var address = new SocketAddress(sender.Family, sender.Size);
        sender.Buffer[..sender.Size].CopyTo(address.Buffer);
        var connection = new ServerConnection(this, socket, address, _connectionIDCounter);
        _connectionsByAddress.Add(address, connection);
        _connectionsByID.Add(connection.ConnectionID, connection);
        _connections.Add(connection);
        _machines[machine] = connectionsOfMachine + 1;
        _pending.Add(connection);
        return connection;
    }

    /// <summary>The IP address without the port. It is read in place, because a flood must not cause garbage.</summary>
    static UInt128 GetMachine(SocketAddress address) =>
        address.Family == AddressFamily.InterNetwork
            ? BinaryPrimitives.ReadUInt32BigEndian(address.Buffer.Span[4..])
            : BinaryPrimitives.ReadUInt128BigEndian(address.Buffer.Span[8..]);

    static void RejectUnknownClient(ILightSocket socket, SocketAddress sender)
    {
        try
        {
            socket.SendTo(sender, _unknownClient);
        }
        catch (SocketException)
        {
            // The address may be forged; a real client will ask again.
        }
    }

    ServerConnection? Find(ushort connectionID) =>
        _connectionsByID.TryGetValue(connectionID, out var connection) && connection.IsEstablished ? connection : null;

    void RemoveClosed()
    {
        for (var i = _connections.Count - 1; i >= 0; i--)
        {
            var connection = _connections[i];
            if (!connection.Close)
                continue;
            _connections.RemoveAt(i);
            _pending.Remove(connection);
            _connectionsByAddress.Remove(connection.Client);
            _connectionsByID.Remove(connection.ConnectionID);
            var machine = GetMachine(connection.Client);
            if (--_machines[machine] == 0)
                _machines.Remove(machine);
        }
    }
}
