/*
 * Drives one connection attempt to a single result, which it hands to FinishConnectionProcess.
 * _connectionID tells the phase: while it is 0, SendRequest sends a bare ConnectRequest; once
 * ConnectIDCreated has brought an id, it sends ConnectIDReceived until ConnectSetup arrives.
 * Execute reads the socket first and then repeats the current request if it is due, so a lost
 * datagram costs a resend and not the attempt. The time limit runs from Enter and covers both
 * phases.
 */
using System.Net.Sockets;
using static NotEngineApplication.Network.NetworkMessageTypes;
using static NotEngineApplication.Network.UDP.LowReceivedPacket;

namespace NotEngineApplication.Network.UDP;

/// <summary>Asks for an id, confirms it, and waits until the server declares the connection established.</summary>
sealed class ClientConnectionState(LightSocketClientHighLevel client) : ClientState(client)
{
    long _timeStartConnection;
    long _lastSend;
    ushort _connectionID;

    public override void Enter()
    {
        _timeStartConnection = Client.Timer.TickCount;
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

                // The first id is kept; a repeated ConnectIDCreated matches no branch and is
                // dropped.
                if (_connectionID == 0 && packet.MessageID == ConnectIDCreated)
                {
                    _connectionID = packet.ConnectionID;
                    SendRequest();
                }
                else if (_connectionID != 0 && _connectionID == packet.ConnectionID && packet.MessageID == ConnectSetup)
                {
                    // Set before OnConnect is raised, because UDPNetworkClient.HandleConnect reads
                    // it there.
                    Client.ConnectionID = _connectionID;
                    ChangeState(LightSocketClientHighLevel.CONNECTED);
                    Client.FinishConnectionProcess(ConnectionProcessState.Completed);
                    // Datagrams still in the socket are left for ClientConnectedState.
                    return;
                }
                else if (_connectionID != 0 && packet.MessageID == NetworkMessageTypes.Disconnect)
                {
                    // This client's address has changed since it got its id, so the server no longer knows it.
                    Fail();
                    return;
                }
            }

            // With a resend timeout of 200, a request sent at 1000 is repeated on the first tick
            // from 1201 on.
            if (Client.Timer.TickCount - _lastSend > Client.Config.ConnectionResendTimeout)
                SendRequest();
        }
        catch (SocketException)
        {
            Fail();
        }
    }

    /// <summary>
    /// The reason is dropped: there was no connection, so OnDisconnect is not raised and the
    /// process ends as Failed.
    /// </summary>
    public override void Disconnect(DisconnectReason reason) => Fail();

    public override void Shutdown()
    {
        ChangeState(LightSocketClientHighLevel.SHUTDOWN);
        Client.FinishConnectionProcess(ConnectionProcessState.Failed);
    }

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
        // NOT_CONNECTED comes first, because a listener of the finished process may call Connect,
        // which is refused in other states.
        ChangeState(LightSocketClientHighLevel.NOT_CONNECTED);
        Client.FinishConnectionProcess(ConnectionProcessState.Failed);
        if (error is not (null or SocketException))
            Client.Report(error);
    }
}
