using System.Buffers.Binary;
using System.Net.Sockets;

namespace App.Network.TCP;

public enum ConnectionStates
{
    ReadyToWorking = 0,
    Connected = 1,
    ShuttingDown = 2,
    Shutdown = 3,
}

/// <summary>
/// One end of a non-blocking TCP connection, updated by its owner. It closes itself when the peer is silent, sends invalid data or stops
/// reading.
/// </summary>
public class Connection(int id, Socket socket, SNetworkWriter writer, SendBacklog backlog, NetworkTransportEnvironment settings)
{
    const short Ping = 0;
    const double PingInterval = 1.2;

    /// <summary>Limits the work of an update for a flooding peer.</summary>
    const int MaxMessagesPerUpdate = 100;

    /// <summary>The send queue's limit. A peer that falls further behind is disconnected.</summary>
    const int MaxUnsentBytes = 64 << 20;

    static readonly MessageNetworkPing _messageNetworkPing = new();

    readonly Protocol _protocol = new();
    readonly SendQueue _unsent = new(socket, backlog);
    double _disconnectTime;
    double _unsentTime;
    double _timePingSend;
    bool _isBroken;

    public int UnsentBytes => _unsent.Length;

    /// <summary>The last time at which nothing was left to read.</summary>
    public double LastTimeAllRead { get; private set; } = settings.Clock.Now;

    public int ID => id;
    public ConnectionStates State { get; private set; }
    public bool IsDisposed { get; private set; }

    /// <summary>The first reason that was given.</summary>
    public string DisposeReason { get; private set; } = "";

    public event NetworkHandler? OnMessageReceive;
    public event Action<ConnectionStates>? OnChangeState;

    /// <summary>Raised once, when the shutdown begins.</summary>
    public event Action<Connection, string>? OnDisconnected;

    protected double Now => settings.Clock.Now;
    double Timeout => settings.Config.DisconnectTimeoutMS / 1000.0;

    /// <summary>False when the link is dead already or the application is paused; the socket is closed then.</summary>
    public bool Start()
    {
        if (State != ConnectionStates.ReadyToWorking)
            throw new InvalidOperationException($"{this}.ID: {ID} already running. State: {State}");
        if (settings.FocusWatcher.IsPaused || !IsUsable())
        {
            socket.Dispose();
            return false;
        }
        _protocol.OnReceiveMessage += HandleReceiveMessage;
        RestoreDisconnectTimer();
        ChangeState(ConnectionStates.Connected);
        return !IsDisposed;
    }

    public void Update()
    {
        for (var messages = 0; messages < MaxMessagesPerUpdate && ReadMessage(); messages++) { }
        KeepAlive();
    }

    /// <summary>Handles the next message. False if none has arrived whole.</summary>
    public bool ReadMessage()
    {
        var isHandled = false;
        try
        {
            while (!IsDisposed)
            {
                if (socket.Available == 0)
                {
                    LastTimeAllRead = Now;
                    break;
                }
                if (isHandled)
                    break;
                var length = socket.Receive(_protocol.ReadBuffer);
                if (length == 0)
                {
                    Fail("TryReadMessage lengh = 0");
                    break;
                }
                RestoreDisconnectTimer();
                isHandled = _protocol.ReceiveData(length);
            }
        }
        catch (SocketException)
        {
            Fail("Read IOException");
        }
        catch (ObjectDisposedException)
        {
            Fail("Read ObjectDisposedException");
        }
        catch (Exception exception)
        {
            settings.ErrorHandler.Process(exception);
            Fail($"Deserialize exception: {exception.Message}");
        }
        return isHandled;
    }

    /// <summary>Sends pings and queued bytes, and closes the connection of a silent peer.</summary>
    public void KeepAlive()
    {
        if (!IsDisposed)
            PingProcess();
        if (!IsDisposed)
            FlushProcess();
        if (!IsDisposed && Now > _disconnectTime)
            CheckSilence();
    }

    /// <summary>A message too long for a frame is reported and not sent; the link stays.</summary>
    public void Send(short messageID, SMessageBase message)
    {
        if (State != ConnectionStates.Connected)
            throw new InvalidOperationException(
                $"{this}. ID: {ID}, can't send data, you can sen only '{ConnectionStates.Connected}' state. Current state: {State}"
            );
        ReadOnlySpan<byte> frame;
        try
        {
            frame = WriteFrame(messageID, message);
        }
        catch (Exception exception)
        {
            settings.ErrorHandler.Process(exception);
            if (exception is not InvalidDataException)
                Fail($"Send serialize exception: {exception.Message}");
            return;
        }
        SendFrame(frame);
    }

    /// <summary>Ends the link. What was sent before still reaches the peer, if it takes it before the time-out.</summary>
    public void Dispose(string reason)
    {
        if (DisposeReason.Length == 0)
            DisposeReason = reason;
        if (IsDisposed)
            return;
        IsDisposed = true;
        if (State != ConnectionStates.Connected)
            return;
        try
        {
            OnDisconnected?.Invoke(this, DisposeReason);
        }
        finally
        {
            _protocol.OnReceiveMessage -= HandleReceiveMessage;
            ChangeState(ConnectionStates.ShuttingDown);
            // A closing connection keeps its queue for some seconds, which a congested server can't afford.
            if (_isBroken || (_unsent.Length > 0 && backlog.IsCongested))
                Finish();
            else
                new ClosingSocket(socket, _unsent, settings, Finish).Close();
        }
    }

    /// <summary>Ends the link at once.</summary>
    public void Fail(string reason)
    {
        _isBroken = true;
        Dispose(reason);
    }

    void Finish()
    {
        socket.Dispose();
        _unsent.Clear();
        ChangeState(ConnectionStates.Shutdown);
    }

    bool IsUsable()
    {
        try
        {
            socket.Blocking = false;
            return socket.Connected;
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            return false;
        }
    }

    /// <summary>A peer whose messages have not been read yet is not silent.</summary>
    void CheckSilence()
    {
        try
        {
            if (socket.Available > 0)
                RestoreDisconnectTimer();
            else
                Fail("Connection timeout");
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            Fail("Connection timeout");
        }
    }

    void HandleReceiveMessage(short messageID, SNetworkReader reader)
    {
        try
        {
            OnMessageReceive?.Invoke(new NetworkMessage(messageID, reader, ID));
        }
        catch (Exception exception)
        {
            settings.ErrorHandler.Process(
                new HandleException(
                    $"Exception in handler event: {nameof(OnMessageReceive)}, connection id: {ID}. Message id: {messageID}",
                    exception
                )
            );
        }
    }

    void PingProcess()
    {
        if (Now < _timePingSend)
            return;
        _timePingSend = Now + PingInterval;
        Send(Ping, _messageNetworkPing);
    }

    void RestoreDisconnectTimer() => _disconnectTime = Now + Timeout;

    ReadOnlySpan<byte> WriteFrame(short messageID, SMessageBase message)
    {
        writer.SetOffset(0);
        writer.Write((ushort)0);
        writer.Write(messageID);
        writer.Write(message);
        var frame = writer.Buffer.AsSpan(0, (int)writer.Position);
        var bodyLength = frame.Length - Protocol.PROTOCOL_HEADER_SIZE;
        if (writer.IsBroken || bodyLength > Protocol.MaxBodyLength)
            throw new InvalidDataException(
                $"Message {messageID} for connection {ID} is too long to be sent. {writer.BrokenReason ?? $"Its body takes {bodyLength} bytes."}"
            );
        BinaryPrimitives.WriteUInt16LittleEndian(frame, (ushort)bodyLength);
        return frame;
    }

    void SendFrame(ReadOnlySpan<byte> frame)
    {
        try
        {
            if (_unsent.Length == 0)
                _unsentTime = Now + Timeout;
            _unsent.Send(frame);
        }
        catch (Exception exception)
        {
            HandleSendException(exception);
        }
        if (_unsent.Length > MaxUnsentBytes)
        {
            settings.ErrorHandler.Process(
                new InvalidOperationException($"Connection {ID} is not reading fast enough: {_unsent.Length} bytes are queued.")
            );
            Fail("Send queue overflow");
        }
    }

    void FlushProcess()
    {
        if (_unsent.Length == 0)
            return;
        try
        {
            if (_unsent.Flush())
                _unsentTime = Now + Timeout;
            else if (Now > _unsentTime)
                Fail("Send timeout");
        }
        catch (Exception exception)
        {
            HandleSendException(exception);
        }
    }

    void HandleSendException(Exception exception)
    {
        if (exception is not (SocketException or ObjectDisposedException))
            settings.ErrorHandler.Process(exception);
        Fail(
            exception switch
            {
                SocketException => "Send IOException",
                ObjectDisposedException => "Send ObjectDisposedException",
                _ => $"Send {exception.Message}",
            }
        );
    }

    void ChangeState(ConnectionStates state)
    {
        State = state;
        settings.ErrorHandler.Raise(OnChangeState, state, $"Handle exception in connection id: {ID}. State: {state}");
    }
}
