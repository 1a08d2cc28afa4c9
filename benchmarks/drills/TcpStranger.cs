using System.Net;
using System.Net.Sockets;
using Tests.Servers;

namespace Benchmarks.Drills;

/// <summary>Sends the master protocol to a TCP port without logging in, and connects again whenever it is thrown out.</summary>
sealed class TcpStranger(int port) : IDisposable
{
    const int PacketsPerConnection = 20;

    readonly byte[] _answers = new byte[1 << 16];
    Socket? _socket;
    int _packetsLeft;

    /// <summary>Well formed, aimed at the first account, and with a session key that does not exist.</summary>
    public static (short Code, byte[] Body)[] Messages { get; } =
    [.. MasterAttacks.All("no session", victim: 1).Select(attack => (attack.Code, Noise.Serialize(attack.Message)))];

    public int Sent { get; private set; }

    /// <summary>Opening and closing a connection are packets too.</summary>
    public int Connections { get; private set; }

    public static byte[] Frame(short code, byte[] body) =>
        [.. BitConverter.GetBytes((ushort)body.Length), .. BitConverter.GetBytes(code), .. body];

    public void SendNoise()
    {
        var (code, body) = Messages[Random.Shared.Next(Messages.Length)];
        // After a broken frame the server reads all that follows as its body, so no connection is kept for long.
        if (--_packetsLeft < 0)
            Dispose();
        Send(
            Random.Shared.Next(20) switch
            {
                0 => Noise.Bytes(2000),
                1 => Noise.Mutate(Frame(code, body)),
                2 or 3 => Frame(code, Noise.Bytes(200)),
                _ => Frame(code, Noise.Mutate(body)),
            }
        );
    }

    public void Send(byte[] packet)
    {
        try
        {
            if (_socket is null)
            {
                _socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, SendTimeout = 1000 };
                _socket.Connect(IPAddress.Loopback, port);
                _packetsLeft = PacketsPerConnection;
                Connections++;
            }
            if (_socket.Available > 0)
                _socket.Receive(_answers);
            _socket.Send(packet);
            Sent++;
        }
        catch (SocketException)
        {
            // The server has closed the connection, as it may.
            Dispose();
        }
    }

    public void Dispose()
    {
        _socket?.Dispose();
        _socket = null;
    }
}
