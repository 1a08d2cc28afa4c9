using System.Net.Sockets;

namespace App.Network.TCP;

/// <summary>The bytes that wait in all send queues of one client or server.</summary>
public sealed class SendBacklog(long limit = long.MaxValue)
{
    public long Length { get; set; }
    public bool IsTooLong => Length > limit;

    /// <summary>True while at least half of the limit is used.</summary>
    public bool IsCongested => Length >= limit / 2;
}

/// <summary>A non-blocking sender that queues, in order, whatever the socket does not accept.</summary>
class SendQueue(Socket socket, SendBacklog backlog)
{
    readonly Queue<byte[]> _frames = new();
    int _sentOfFirst;

    /// <summary>Bytes that still wait.</summary>
    public int Length
    {
        get;
        private set
        {
            backlog.Length += value - field;
            field = value;
        }
    }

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

    public void Clear()
    {
        _frames.Clear();
        _sentOfFirst = 0;
        Length = 0;
    }

    int SendNow(ReadOnlySpan<byte> bytes)
    {
        var sent = socket.Send(bytes, SocketFlags.None, out var error);
        return error is SocketError.Success or SocketError.WouldBlock ? sent : throw new SocketException((int)error);
    }
}
