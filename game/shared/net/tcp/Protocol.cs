using System.Buffers.Binary;

namespace App.Network.TCP;

/// <summary>
/// Splits the byte stream into frames of body length (u16), message id (i16) and body. It never reads beyond the current frame, so no bytes
/// are moved.
/// </summary>
public class Protocol
{
    public const byte PROTOCOL_HEADER_SIZE = 4;
    public const int MaxBodyLength = ushort.MaxValue - PROTOCOL_HEADER_SIZE;

    readonly byte[] _header = new byte[PROTOCOL_HEADER_SIZE];
    byte[]? _body;
    int _index;

    public event ProtocolDataHandler? OnReceiveMessage;

    /// <summary>Room for the bytes that the header or the body still lacks. Never empty.</summary>
    public Span<byte> ReadBuffer => (_body ?? _header).AsSpan(_index);

    /// <summary>Takes note that the first bytes of <see cref="ReadBuffer"/> have been filled. True if they completed a frame.</summary>
    public bool ReceiveData(int length)
    {
        _index += length;
        if (!ReadBuffer.IsEmpty)
            return false;
        _index = 0;
        if (_body is null)
        {
            var bodyLength = BinaryPrimitives.ReadUInt16LittleEndian(_header);
            if (bodyLength > MaxBodyLength)
                throw new InvalidDataException($"A frame holds at most {MaxBodyLength} bytes, this one announces {bodyLength}.");
            _body = bodyLength == 0 ? [] : new byte[bodyLength];
            if (bodyLength > 0)
                return false;
        }
        var body = _body;
        _body = null;
        OnReceiveMessage?.Invoke(BinaryPrimitives.ReadInt16LittleEndian(_header.AsSpan(2)), new SNetworkReader(body));
        return true;
    }
}
