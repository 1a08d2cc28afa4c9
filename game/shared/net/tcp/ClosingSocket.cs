using System.Net.Sockets;

namespace App.Network.TCP;

/// <summary>
/// Closes a socket gracefully. Unread data would reset the connection and discard the last frames, so it keeps reading until the peer
/// closes or the timeout passes.
/// </summary>
class ClosingSocket(Socket socket, SendQueue unsent, NetworkTransportEnvironment settings, Action finish)
{
    readonly double _deadline = settings.Clock.Now + settings.Config.DisconnectTimeoutMS / 1000.0;
    bool _isEndSent;

    public void Close()
    {
        settings.Updater.OnUpdate += Update;
        Update();
    }

    void Update()
    {
        if (!IsPeerGone() && settings.Clock.Now < _deadline)
            return;
        settings.Updater.OnUpdate -= Update;
        finish();
    }

    bool IsPeerGone()
    {
        try
        {
            unsent.Flush();
            if (unsent.Length == 0 && !_isEndSent)
            {
                _isEndSent = true;
                socket.Shutdown(SocketShutdown.Send);
            }
            Span<byte> dropped = stackalloc byte[4096];
            for (var reads = 0; reads < 50; reads++)
            {
                if (socket.Receive(dropped, SocketFlags.None, out var error) == 0)
                    return error != SocketError.WouldBlock;
            }
            return false;
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            return true;
        }
    }
}
