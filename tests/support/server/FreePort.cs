using System.Net;
using System.Net.Sockets;

namespace Tests.Servers;

public static class FreePort
{
    /// <summary>A port that is free for TCP now. It lies below those that the system gives to outgoing connections.</summary>
    public static int Find()
    {
        while (true)
        {
            var port = Random.Shared.Next(10_000, 20_000);
            try
            {
                using var listener = new TcpListener(IPAddress.Any, port);
                listener.Start();
                return port;
            }
            catch (SocketException)
            {
                // It is taken; the next draw will do.
            }
        }
    }
}
