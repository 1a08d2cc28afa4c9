using System.Net.Sockets;

namespace App.Network.TCP;

/// <summary>A non-blocking sender that queues, in order, whatever the socket does not accept.</summary>
class SendQueue(Socket socket)
{
    readonly Queue<byte[]> _frames = new();
    int _sentOfFirst;

    /// <summary>Bytes that still wait.</summary>
    public int Length { get; private set; }

    public void Send(ReadOnlySpan<byte> frame)
    {
        if (Length == 0)
            frame = frame[SendNow(frame)..];
        if (frame.IsEmpty)
            return;
        _frames.Enqueue(frame.ToArray());
        Length += frame.Length;
    }

    /// <summary>True when the socket took anything.</summary>
    public bool Flush()
    {
        var before = Length;
        while (_frames.TryPeek(out var frame))
        {
            var sent = SendNow(frame.AsSpan(_sentOfFirst));
            Length -= sent;
            _sentOfFirst += sent;
            if (_sentOfFirst < frame.Length)
                break;
            _sentOfFirst = 0;
            _frames.Dequeue();
        }
        return Length < before;
    }

    int SendNow(ReadOnlySpan<byte> bytes)
    {
        var sent = socket.Send(bytes, SocketFlags.None, out var error);
        return error is SocketError.Success or SocketError.WouldBlock ? sent : throw new SocketException((int)error);
    }
}
