/*
 * Runs the client's side of a connection as a state machine: open the socket, rest unconnected,
 * shake hands, exchange datagrams, shut down. The states share the client object, which holds the
 * socket, the clock, the configuration and the connection id. Execute does the periodic work of a
 * state, and the virtual methods of ClientState are requests that a state overrides when they mean
 * something to it. States change state first and tell the client about the outcome afterwards.
 * Failures lead back to the unconnected state, from where Connect can start again.
 */
using System.Net.Sockets;
using App.Network;
using static NotEngineApplication.Network.NetworkMessageTypes;
using static NotEngineApplication.Network.UDP.LowReceivedPacket;

namespace NotEngineApplication.Network.UDP;

/// <summary>What can be asked of the client; a state answers what makes sense in it.</summary>
abstract class ClientState(LightSocketClientHighLevel client) : NetworkState
{
    protected readonly LightSocketClientHighLevel Client = client;

    public virtual void CreateSocket()
    {
    }

    public virtual void Disconnect()
    {
    }

    public virtual void Shutdown()
    {
    }

    /// <summary>
    /// Outside an established connection nothing is sent; the client only warns, and its answer
    /// becomes the result.
    /// </summary>
    public virtual bool Send(byte messageID, Span<byte> datagram) => Client.SendWarning(messageID);
}

/// <summary>
/// A state of passage: Enter opens the socket and moves on at once.
/// </summary>
sealed class ClientCreateHostState(LightSocketClientHighLevel client) : ClientState(client)
{
    public override void Enter()
    {
        Client.OpenSocket();
        ChangeState(LightSocketClientHighLevel.NOT_CONNECTED);
    }
}

sealed class ClientNotConnectedState(LightSocketClientHighLevel client) : ClientState(client)
{
    /// <summary>
    /// 0 is the id no connection has, so the old id cannot be taken for a live one.
    /// </summary>
    public override void Enter() => Client.ConnectionID = 0;

    public void Connect() => ChangeState(LightSocketClientHighLevel.CONNECTION);

    public override void Shutdown() => ChangeState(LightSocketClientHighLevel.SHUTDOWN);
}

/// <summary>Asks for an id, confirms it, and waits until the server declares the connection established.</summary>
sealed class ClientConnectionState(LightSocketClientHighLevel client) : ClientState(client)
{
    long _timeStartConnection;
    long _lastSend;
    /// <summary>
    /// The id offered by the server, 0 until one came. It becomes the client's own only when the
    /// server confirms the setup.
    /// </summary>
    ushort _connectionID;

    public override void Enter()
    {
        _timeStartConnection = Client.Timer.TickCount;
        // Lets the first Execute send the request without waiting, as soon as the clock itself
        // exceeds the resend timeout.
        _lastSend = 0;
        _connectionID = 0;
        try
        {
            Client.Socket.Connect(Client.Target);
        }
        catch (Exception e)
        {
            Fail(e);
        }
    }

    public override void Execute()
    {
        // Measured from Enter, so resending and partial progress do not prolong the attempt.
        if (Client.Timer.TickCount - _timeStartConnection > Client.Config.ConnectionTimeoutMS)
        {
            Fail();
            return;
        }

        try
        {
            while (Client.Socket.Receive(out var packet))
            {
                if (!packet.IsWhole)
                    continue;

                // Only the first offer is taken. Repeated offers are ignored because the id is no
                // longer 0.
                if (_connectionID == 0 && packet.MessageID == ConnectIDCreated)
                {
                    _connectionID = packet.ConnectionID;
                    // Confirms at once instead of waiting for the resend timeout; with the id set,
                    // SendRequest sends the confirmation.
                    SendRequest();
                }
                else if (_connectionID != 0 && _connectionID == packet.ConnectionID && packet.MessageID == ConnectSetup)
                {
                    Client.ConnectionID = _connectionID;
                    ChangeState(LightSocketClientHighLevel.CONNECTED);
                    Client.FinishConnectionProcess(ConnectionProcessState.Completed);
                    // Datagrams still waiting are left in the socket for the connected state to
                    // read.
                    return;
                }
            }

            if (Client.Timer.TickCount - _lastSend > Client.Config.ConnectionResendTimeout)
                SendRequest();
        }
        catch (SocketException)
        {
            Fail();
        }
    }

    public override void Disconnect() => Fail();

    public override void Shutdown()
    {
        ChangeState(LightSocketClientHighLevel.SHUTDOWN);
        Client.FinishConnectionProcess(ConnectionProcessState.Failed);
    }

    /// <summary>
    /// Sends the step that is due: a single byte to ask for an id, or a full header that confirms
    /// the id already received. Either may get lost, so Execute repeats it.
    /// </summary>
    void SendRequest()
    {
        _lastSend = Client.Timer.TickCount;
        Span<byte> datagram = stackalloc byte[LightSocketConfig.MiddleProtocolSize];
        if (_connectionID != 0)
        {
            WriteHeader(datagram, ConnectIDReceived, _connectionID);
            Client.Socket.Send(datagram);
        }
        else
        {
            datagram[0] = ConnectRequest;
            Client.Socket.Send(datagram[..1]);
        }
    }

    void Fail(Exception? error = null)
    {
        ChangeState(LightSocketClientHighLevel.NOT_CONNECTED);
        Client.FinishConnectionProcess(ConnectionProcessState.Failed);
        // Socket errors are an ordinary way to fail and show only as the failed connection; other
        // exceptions are reported as well.
        if (error is not (null or SocketException))
            Client.Report(error);
    }
}

sealed class ClientConnectedState(LightSocketClientHighLevel client) : ClientState(client)
{
    /// <summary>
    /// Reused for pings and the farewell; WriteHeader overwrites it each time.
    /// </summary>
    readonly byte[] _systemDatagram = new byte[LightSocketConfig.MiddleProtocolSize];
    long _lastSendAction;
    long _lastReceiveData;
    /// <summary>
    /// Set on Exit. Handlers and failed sends can end the connection in the middle of Execute,
    /// which then has to stop working on it.
    /// </summary>
    bool _left;

    public override void Enter()
    {
        _lastSendAction = 0;
        // Starts the silence timeout now rather than at the last datagram of an earlier
        // connection.
        _lastReceiveData = Client.Timer.TickCount;
        _left = false;
    }

    public override void Exit() => _left = true;

    public override void Execute()
    {
        var now = Client.Timer.TickCount;
        // Send renews _lastSendAction for messages too, so pings go out only when nothing else has
        // for a while.
        if (now - _lastSendAction > Client.Config.PingPongTimeoutMS)
            Send(PingPong, _systemDatagram);
        // The ping above may already have lost the connection, hence the check of _left.
        if (!_left && now - _lastReceiveData > Client.Config.ConnectionTimeoutMS)
            Lose(DisconnectReason.Timeout);

        try
        {
            while (!_left && Client.Socket.Receive(out var packet))
                Receive(packet, now);
        }
        catch (SocketException)
        {
            Lose(DisconnectReason.SocketClose);
        }
    }

    /// <summary>
    /// Writes the header over the first three bytes of the datagram (one for the message, two for
    /// the connection), so the caller must keep them free.
    /// </summary>
    public override bool Send(byte messageID, Span<byte> datagram)
    {
        _lastSendAction = Client.Timer.TickCount;
        WriteHeader(datagram, messageID, Client.ConnectionID);
        try
        {
            Client.Socket.Send(datagram);
            return true;
        }
        catch (SocketException)
        {
            Lose(DisconnectReason.SocketClose);
            return false;
        }
    }

    public override void Disconnect()
    {
        WriteHeader(_systemDatagram, NetworkMessageTypes.Disconnect, Client.ConnectionID);
        try
        {
            Client.Socket.Send(_systemDatagram);
        }
        catch (SocketException)
        {
            // The connection ends either way; the server notices the silence.
        }

        Lose(DisconnectReason.SelfRequest);
    }

    public override void Shutdown()
    {
        ChangeState(LightSocketClientHighLevel.SHUTDOWN);
        Client.DispatchDisconnect(DisconnectReason.Shutdown);
    }

    void Receive(in LowReceivedPacket packet, long now)
    {
        if (!packet.IsWhole)
            return;

        // Whatever id it carries: a server that does not know this client sends none.
        if (packet.MessageID == NetworkMessageTypes.Disconnect)
        {
            Lose(DisconnectReason.InitiateFromPeer);
        }
        else if (packet.ConnectionID == Client.ConnectionID)
        {
            // Only datagrams with this connection's id count as a sign of life; those with another
            // id are dropped and do not put off the timeout.
            _lastReceiveData = now;
            Client.DispatchReceivedPacket(new HighReceivedPacket(packet.MessageID, packet.ConnectionID, packet.Buffer, packet.Length));
        }
    }

    /// <summary>
    /// Ends the connection once, whichever cause comes first; after Exit has set _left, further
    /// causes are not dispatched.
    /// </summary>
    void Lose(DisconnectReason reason)
    {
        if (_left)
            return;
        ChangeState(LightSocketClientHighLevel.NOT_CONNECTED);
        Client.DispatchDisconnect(reason);
    }
}

/// <summary>
/// Holds no socket. Only CreateSocket leads out, by way of the state that opens a new one.
/// </summary>
sealed class ClientShutdownState(LightSocketClientHighLevel client) : ClientState(client)
{
    public override void Enter() => Client.CloseSocket();

    public override void CreateSocket() => ChangeState(LightSocketClientHighLevel.CREATE_HOST);
}
