using System.Net.Sockets;

namespace App.Network.TCP;

/// <summary>
/// Closes a socket so that the peer still gets what was sent to it. Unread bytes, and those that the peer sends to a closed
/// socket, reset the link and take the last frames with them; so it reads on until the peer closes too, at most for the time-out.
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
