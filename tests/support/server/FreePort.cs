using System.Net;
using System.Net.Sockets;

namespace Tests.Servers;

public static class FreePort
{
    const int First = 10_000;
    const int Count = 10_000;

    /// <summary>Servers that start side by side must not draw the same port, and a master needs some free UDP ports behind its first.</summary>
    const int Distance = 37;

    static int _last = Random.Shared.Next(Count);

    /// <summary>A port that is free for TCP now. It lies below those that the system gives to outgoing connections.</summary>
    public static int Find()
    {
        while (true)
        {
            var port = First + Interlocked.Add(ref _last, Distance) % Count;
            try
            {
                using var listener = new TcpListener(IPAddress.Any, port);
                listener.Start();
                return port;
            }
            catch (SocketException)
            {
                // It is taken; the next one will do.
            }
        }
    }
}
