/*
 * Keeps an established connection alive and notices its end. Each Execute sends a ping if nothing
 * has gone out lately, checks how long the server has been silent, then drains the socket and
 * hands matching datagrams to the client's listeners. Endings other than Shutdown go through Lose,
 * which reports the end of a connection once. _left, set by Exit, tells code still running in
 * Execute that the state is over.
 */
using System.Net.Sockets;
using static NotEngineApplication.Network.NetworkMessageTypes;
using static NotEngineApplication.Network.UDP.LowReceivedPacket;

namespace NotEngineApplication.Network.UDP;

sealed class ClientConnectedState(LightSocketClientHighLevel client) : ClientState(client)
{
    readonly byte[] _systemDatagram = new byte[LightSocketConfig.MiddleProtocolSize];
    long _lastSendAction;
    long _lastReceiveData;
    bool _left;

    public override void Enter()
    {
        // Zero makes a ping due on the first Execute once the clock is past PingPongTimeoutMS,
        // while silence is counted from now.
        _lastSendAction = 0;
        _lastReceiveData = Client.Timer.TickCount;
        _left = false;
    }

    public override void Exit() => _left = true;

    public override void Execute()
    {
        var now = Client.Timer.TickCount;
        if (now - _lastSendAction > Client.Config.PingPongTimeoutMS)
            Send(PingPong, _systemDatagram);
        if (!_left && now - _lastReceiveData > Client.Config.ConnectionTimeoutMS)
            Lose(DisconnectReason.Timeout);

        try
        {
            // _left is checked before each read, because a listener called from Receive may end
            // the connection.
            while (!_left && Client.Socket.Receive(out var packet))
                Receive(packet, now);
        }
        catch (SocketException)
        {
            Lose(DisconnectReason.SocketClose);
        }
    }

    public override bool Send(byte messageID, Span<byte> datagram)
    {
        // Game messages move this forward too, so pings fill only the gaps between them.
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

    public override void Disconnect(DisconnectReason reason)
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

        Lose(reason);
    }

    /// <summary>
    /// Sends the server nothing, which is why UDPNetworkClient.StopClient calls Disconnect first.
    /// </summary>
    public override void Shutdown()
    {
        ChangeState(LightSocketClientHighLevel.SHUTDOWN);
        Client.DispatchDisconnect(DisconnectReason.Shutdown);
    }

    void Receive(in LowReceivedPacket packet, long now)
    {
        if (!packet.IsWhole)
            return;

        // The connection id is not checked: a server that does not know this client sends none.
        if (packet.MessageID == NetworkMessageTypes.Disconnect)
        {
            Lose(DisconnectReason.InitiateFromPeer);
        }
        else if (packet.ConnectionID == Client.ConnectionID)
        {
            // A datagram with another id neither counts as a sign of life nor reaches the
            // listeners.
            _lastReceiveData = now;
            Client.DispatchReceivedPacket(new HighReceivedPacket(packet.MessageID, packet.ConnectionID, packet.Buffer, packet.Length));
        }
    }

    void Lose(DisconnectReason reason)
    {
        if (_left)
            return;
        // The state changes first, so an OnDisconnect listener can already call Connect.
        ChangeState(LightSocketClientHighLevel.NOT_CONNECTED);
        Client.DispatchDisconnect(reason);
    }
}
