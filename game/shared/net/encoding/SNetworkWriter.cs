using System.Text;

namespace App.Network;

/// <summary>
/// Writes little-endian values into a message. A value that exceeds its length prefix marks the message as broken, and transports do not
/// send broken messages.
/// </summary>
public sealed class SNetworkWriter
{
    /// <summary>Texts of this many UTF-8 bytes are too long.</summary>
    public const int MaxStringLength = 32768;

    readonly SNetworkBuffer _buffer;

    public SNetworkWriter() => _buffer = new SNetworkBuffer();

    public SNetworkWriter(byte[] buffer) => _buffer = new SNetworkBuffer(buffer);

    public byte[] Buffer => _buffer.Buffer;

    public uint Position => _buffer.Position;

    public uint Offset => _buffer.Offset;

    /// <summary>Why the message being written must not be sent; null while it is whole. Starting the next one clears it.</summary>
    public string? BrokenReason { get; private set; }

    public bool IsBroken => BrokenReason != null;

    public void SeekZero()
    {
        _buffer.SeekZero();
        BrokenReason = null;
    }

    public void SetOffset(uint offset)
    {
        _buffer.SetOffset(offset);
        BrokenReason = null;
    }

    public void StartMessage(byte messageID)
    {
        SeekZero();
        Write(messageID);
    }

    public void ReplaceBuffer(byte[] buffer) => ReplaceBuffer(buffer, 0);

    public void ReplaceBuffer(byte[] buffer, uint offset)
    {
        _buffer.Replace(buffer);
        SetOffset(offset);
    }

    /// <summary>Everything written, from the start of the array: a header before the offset is part of it.</summary>
    public byte[] ToArray() => _buffer.Buffer.AsSpan(0, (int)Position).ToArray();

    public void Write(SMessageBase message) => message.Serialize(this);

    public void Write(byte value) => _buffer.WriteByte(value);

    public void Write(sbyte value) => _buffer.WriteByte((byte)value);

    public void Write(bool value) => _buffer.WriteByte(value ? (byte)1 : (byte)0);

    /// <summary>Writes the character's low 8 bits.</summary>
    public void Write(char value) => _buffer.WriteByte((byte)value);

    public void Write(short value) => Write((ushort)value);

    public void Write(ushort value) => _buffer.WriteByte2((byte)value, (byte)(value >> 8));

    public void Write(int value) => Write((uint)value);

    public void Write(uint value) => _buffer.WriteByte4((byte)value, (byte)(value >> 8), (byte)(value >> 16), (byte)(value >> 24));

    public void Write(long value) => Write((ulong)value);

    public void Write(ulong value) =>
        _buffer.WriteByte8(
            (byte)value,
            (byte)(value >> 8),
            (byte)(value >> 16),
            (byte)(value >> 24),
            (byte)(value >> 32),
            (byte)(value >> 40),
            (byte)(value >> 48),
            (byte)(value >> 56)
        );

    public void Write(float value) => Write(BitConverter.SingleToUInt32Bits(value));

    public void Write(Vector2 value)
    {
        Write(value.X);
        Write(value.Y);
    }

    public void Write(Vector3 value)
    {
        Write(value.X);
        Write(value.Y);
        Write(value.Z);
    }

    /// <summary>A null text arrives as an empty one.</summary>
    public void Write(string? value)
    {
        var count = value == null ? 0 : Encoding.UTF8.GetByteCount(value);
        if (count >= MaxStringLength)
        {
            Break($"Serialize(string) too long: {value!.Length}");
            return;
        }

        Write((ushort)count);
        if (count > 0)
            Encoding.UTF8.GetBytes(value, _buffer.WriteSpan((ushort)count));
    }

    /// <summary>The length in 16 bits, then the bytes; null arrives as an empty array.</summary>
    public void WriteBytesFull(byte[]? value)
    {
        var count = value?.Length ?? 0;
        if (count > ushort.MaxValue)
        {
            Break($"NetworkWriter WriteBytes: buffer is too large ({count}) bytes. The maximum buffer size is 64K bytes.");
            return;
        }

        Write((ushort)count);
        if (value != null)
            _buffer.WriteBytes(value, (ushort)count);
    }

    /// <summary>The first bytes of the array without a count before them.</summary>
    public void Write(byte[] value, int count)
    {
        if (count > ushort.MaxValue)
            Break($"NetworkWriter Write: buffer is too large ({count}) bytes. The maximum buffer size is 64K bytes.");
        else
            _buffer.WriteBytes(value, checked((ushort)count));
    }

    void Break(string reason)
    {
        BrokenReason ??= reason;
        LoggerEngineNet.LogError(reason);
    }
}
